namespace Velmora.Server.Events.Seahorse;

/// <summary>Takes a tester out of the races.</summary>
public sealed class ResetSeahorseEvent : ResetEventCommand<SeahorseRules>;
