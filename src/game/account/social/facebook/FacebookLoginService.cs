using Velmora.Game.Account.Progress;
using Velmora.Game.App.Session;
using Velmora.Game.Net.Api;
using Velmora.Game.Net.Screens;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Account.Social.Facebook;

/// <inheritdoc cref="IFacebookLoginService"/>
public sealed class FacebookLoginService(
    IConnectionChecker connection, IFacebookManager facebook, IClientServerAPI api, Func<IPopupManager> getPopupManager, IPlayerPersistenceManager progress)
    : IFacebookLoginService
{
    public void login(Action onConnect)
    {
        if (!connection.hasConnection)
        {
            getPopupManager().showPopup<NoInternetConnectionPopup>();
            onConnect();
            return;
        }
        facebook.login(error =>
        {
            if (!string.IsNullOrEmpty(error))
                Log.error($"[{nameof(FacebookLoginService)}] login failed by reason: {error}");
            if (!facebook.isLoggedIn())
            {
                onConnect();
                return;
            }
            facebook.getFacebookUserName(takeName);
            api.sendFacebookConnectionCommand(() =>
            {
                // The player is about to be told that all they have is safe.
                if (facebook.isLoggedIn())
                    GameSession.Instance?.uploadUserData(static _ => { });
                onConnect();
            });
        });
    }

    public void logout(Action onDisconnect)
    {
        facebook.logout();
        api.sendFacebookDisconnectionCommand(onDisconnect);
    }

    private void takeName(Dictionary<string, object> profile)
    {
        var (first, last) = ($"{profile.GetValueOrDefault("first_name")}", $"{profile.GetValueOrDefault("last_name")}");
        if (first + last == "" || !string.IsNullOrEmpty(progress.player.name))
            return;
        progress.player.name = first + " " + last;
        progress.saveSoon();
    }
}
