namespace Velmora.Game.Events.Stars;

/// <summary>Starts the player's stars events over.</summary>
public interface IStarsEventReseter
{
    event Action onReset;

    Task resetAsync();
}
