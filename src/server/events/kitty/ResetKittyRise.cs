namespace Velmora.Server.Events.Kitty;

/// <summary>Takes a tester out of the climb.</summary>
public sealed class ResetKittyRise : ResetEventCommand<KittyRiseRules>;
