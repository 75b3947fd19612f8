namespace Velmora.Game.Events.Kitty.Flows;

/// <summary>Whether the climb is on offer, and not yet switched on.</summary>
public sealed class KittyRiseIntroFlowCondition : KittyRiseFlowCondition
{
    public override bool isActive() => data is { available: true, completed: false } && !status.activated;
}
