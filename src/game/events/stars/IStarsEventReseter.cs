namespace Velmora.Game.Events.Stars;

/// <summary>Starts the player's stars events over.</summary>
public interface IStarsEventReseter
{
    Task resetAsync();
}
