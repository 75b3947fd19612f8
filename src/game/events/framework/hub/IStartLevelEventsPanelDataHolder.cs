namespace Velmora.Game.Events.Framework.Hub;

/// <summary>Knows in which events the player can play now.</summary>
public interface IStartLevelEventsPanelDataHolder
{
    List<GameEventType> getAvailableEvents();
}
