namespace Velmora.Server.Events.Cup;

/// <summary>Ends a cup that is over for the player, with its gift or without.</summary>
public sealed class ClaimDesignersCupEventReward : ClaimEventCommand<DesignersCupRules>;
