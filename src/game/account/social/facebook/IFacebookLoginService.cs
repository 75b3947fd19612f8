namespace Velmora.Game.Account.Social.Facebook;

/// <summary>Logs the player in to Facebook and links their progress with it, or undoes both.</summary>
public interface IFacebookLoginService
{
    /// <summary>Calls back however it has ended; the player is logged in then only if the link stands.</summary>
    void login(Action onConnect);

    /// <summary>Calls back when the server has taken the link away.</summary>
    void logout(Action onDisconnect);

    /// <summary>
    /// Signs out again where the server has not heard of it: whoever plays here now would else go on with the progress of the one who has left.
    /// </summary>
    void finishSignOut() { }
}
