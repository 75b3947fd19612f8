namespace Velmora.Game.Account.Login;

/// <summary>The login: tells the server who plays, and decides which copy of the progress wins.</summary>
public interface IAuthFlow
{
    /// <summary>Called once for each login with how it ended. Callers add their own callback to what is there.</summary>
    Action<string> onAuthCompleted { get; set; }

    event Action? onUserCreated;

    event Action<int> onGetUserId;

    event Action<int> onGetFCD;

    event Action<GetUserDataCommand.Response> onGetUserDataResponse;

    event Action<string> onPlayerDataParsingError;

    void startAuth();

    /// <summary>Raised when the server starts the player over.</summary>
    event Action onUserReset;

    /// <summary>Raised when the player is in a level and another progress waits for its end. Another login is due then.</summary>
    event Action onPutOff;

    /// <summary>Raised when the rooms have taken over what was furnished elsewhere.</summary>
    event Action onRoomsChanged;
}
