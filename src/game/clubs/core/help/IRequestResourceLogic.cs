namespace Velmora.Game.Clubs.Core.Help;

/// <summary>Asks the club for something, and knows when the player may ask again.</summary>
public interface IRequestResourceLogic
{
    event Action<string> onRequestResourceError;

    /// <summary>Raised with whether the player may ask now.</summary>
    event Action<bool> onRequestResourceStateChanged;

    /// <summary>Raised with the whole seconds until then.</summary>
    event Action<int> onRequestResourceCooldownChanged;

    /// <summary>Tells the listeners how things stand, in the next frame.</summary>
    void checkStatus();

    void requestResource();
}
