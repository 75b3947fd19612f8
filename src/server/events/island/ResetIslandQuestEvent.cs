namespace Velmora.Server.Events.Island;

/// <summary>Takes a tester out of the quest.</summary>
public sealed class ResetIslandQuestEvent : ResetEventCommand<IslandQuestRules>;
