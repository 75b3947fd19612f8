namespace Velmora.Game.Clubs.Challenge.Flows;

/// <summary>Whether there is a challenge to join.</summary>
public sealed class ClubChallengeGroupIconJoinFlowCondition : ClubChallengeCondition
{
    public override bool isActive() => isOn && !isJoined;
}
