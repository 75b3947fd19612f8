namespace Velmora.Server.Events.Cup;

/// <summary>Takes a tester out of the cup.</summary>
public sealed class ResetDesignersCupEvent : ResetEventCommand<DesignersCupRules>;
