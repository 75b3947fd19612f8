namespace Velmora.Game.Events.Seahorse.Data;

/// <summary>Tells the server that the player is done with a race.</summary>
public interface ICompleteSeahorseEventSender
{
    event Action onCompleteEventSuccess;

    /// <summary>Ends with the reply, and fails without one. A prize that has not been paid yet is paid with it.</summary>
    Task sendAsync(int raceId);
}
