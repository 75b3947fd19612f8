namespace Velmora.Server.Events.Rush;

/// <summary>Takes a tester out of the race.</summary>
public sealed class ResetStarRushEvent : ResetEventCommand<StarRushRules>;
