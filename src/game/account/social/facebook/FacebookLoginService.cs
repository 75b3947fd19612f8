/*
 * Runs sign-in and sign-out in two steps each: first the one of Facebook's SDK, then a command to
 * the server. login() goes on to connect(), while logout() and finishSignOut() go on to
 * disconnect(). Both server steps await _lastWords, which logout() replaces, so a login after a
 * sign-out sends its command only once that task has ended.
 */
using Velmora.Game.Account.Progress;
using Velmora.Game.App.Session;
using Velmora.Game.Net.Api;
using Velmora.Game.Net.Screens;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Account.Social.Facebook;

/// <inheritdoc cref="IFacebookLoginService"/>
public sealed class FacebookLoginService(
    IConnectionChecker connection, IFacebookManager facebook, IClientServerAPI api, Func<IPopupManager> getPopupManager,
    IPlayerPersistenceManager progress)
    : IFacebookLoginService
{
    /// <summary>What the last sign-out has to wait for. A new sign-in comes after it.</summary>
    private Task _lastWords = Task.CompletedTask;

    /// <summary>
    /// Starts as a no-op because finishSignOut() can reach disconnect() before any logout() has set
    /// it.
    /// </summary>
    private Action _onDisconnect = static () => { };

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
            // The login state decides, not the error: a cancelled login can come back with a null
            // error and still leave nobody logged in.
            if (!facebook.isLoggedIn())
            {
                onConnect();
                return;
            }
            facebook.getFacebookUserName(takeName);
            connect(onConnect).forget();
        });
    }

    public void logout(Action onDisconnect)
    {
        SignOut.begin();
        facebook.logout();
        (_lastWords, _onDisconnect) = (SignOut.tellAll(), onDisconnect);
        // Has to follow the assignment above, since disconnect() reads _lastWords as soon as it
        // starts.
        disconnect().forget();
    }

    public void finishSignOut()
    {
        if (SignOut.isUnconfirmed && !facebook.isLoggedIn())
            disconnect().forget();
    }

    private async Task connect(Action onConnect)
    {
        await _lastWords;
        api.sendFacebookConnectionCommand(() =>
        {
            // Asked again because the player may have signed out while the command was under way;
            // then the sign-out stays unconfirmed and only the callback runs.
            if (facebook.isLoggedIn())
            {
                SignOut.confirm();
                // The answer to an earlier sign-out may still come.
                _onDisconnect = static () => { };
                // The player is about to be told that all they have is safe.
                GameSession.Instance?.uploadUserData(static _ => { });
            }
            onConnect();
        });
    }

    private async Task disconnect()
    {
        await _lastWords;
        api.sendFacebookDisconnectionCommand(() =>
        {
            SignOut.confirm();
            _onDisconnect();
        });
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
