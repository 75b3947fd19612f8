using Velmora.Game.Account.Social.Facebook;
using Velmora.Game.App.Session;
using Velmora.Game.Settings;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Account.Social;

/// <summary>Lets the player link their progress with an account, or take the link away.</summary>
public sealed class SaveProgressPopup : ClosablePopup
{
    [Field] private SettingsFacebookButton _loginFacebookButton = null!;

    private static bool isLoggedIn => GameSession.findService<IFacebookManager>()?.isLoggedIn() == true;

    private static FacebookContext? facebook => GameSession.getModel()?.getContext<FacebookContext>(FacebookContext.Name);

    public void loginToFacebook()
    {
        var login = GameSession.service<IFacebookLoginService>();
        if (isLoggedIn)
        {
            login.logout(onDisconnect);
            hideWithoutAnswer();
            return;
        }
        _loginFacebookButton.setBtnEnabled(false);
        login.login(onConnect);
    }

    protected override void onCreated()
    {
        base.onCreated();
        _loginFacebookButton.addListenerToButton(loginToFacebook);
    }

    protected override void onEnabled()
    {
        base.onEnabled();
        _loginFacebookButton.setbuttonTextDisconnectState(isLoggedIn);
    }

    private static void onDisconnect()
    {
        facebook?.isLoggedIn = false;
        Log.info("[SaveProgressPopup] Logged out from facebook");
    }

    /// <summary>A player who has chosen the other progress is in a new lobby by now, and this popup is gone.</summary>
    private void onConnect()
    {
        if (!isDestroyed)
            _loginFacebookButton.setBtnEnabled(true);
        if (!isLoggedIn)
        {
            Log.info("[SaveProgressPopup] Failed to login facebook");
            return;
        }
        if (!isDestroyed)
            hideWithoutAnswer();
        Log.info("[SaveProgressPopup] Logged to facebook");
        facebook?.welcome().forget();
    }
}
