namespace Velmora.Game.Clubs.Core;

/// <summary>Spreads the server's replies about clubs, so that what one screen has asked for brings all of them up to date.</summary>
public interface IGroupCommandEvents
{
    /// <summary>Hears every reply of exactly this type, as long as the game runs.</summary>
    void assingOn<T>(Action<T> listener);

    void receivedResponse<T>(T reply);
}
