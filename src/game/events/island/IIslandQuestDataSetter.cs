using Velmora.Game.Events.Framework;

namespace Velmora.Game.Events.Island;

/// <summary>Replaces the state of the quest.</summary>
public interface IIslandQuestDataSetter : IEventDataSetter<IslandQuestData>;
