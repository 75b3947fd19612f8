namespace Velmora.Game.Events.Stars.Flows;

/// <summary>Whether the player has earned a box and not had it.</summary>
public sealed class StarsEventRewardCollectionFlowCondition : StarsEventCondition
{
    public override bool isActive() => data.hasPlayerJustRecievedReward();
}
