namespace Velmora.Game.Clubs.Challenge.Flows;

/// <summary>Whether the player takes part in no challenge.</summary>
public sealed class ClubChallengeOpenGroupsFlowCondition : ClubChallengeCondition
{
    public override bool isActive() => !isOn || !isJoined;
}
