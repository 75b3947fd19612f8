namespace Velmora.Server.Events.Birdie;

/// <summary>Takes a tester out of the birdie bounty.</summary>
public sealed class ResetBirdieBounty : ResetEventCommand<BirdieBountyRules>;
