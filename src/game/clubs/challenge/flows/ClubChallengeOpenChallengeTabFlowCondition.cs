namespace Velmora.Game.Clubs.Challenge.Flows;

/// <summary>Whether the player takes part in a challenge.</summary>
public sealed class ClubChallengeOpenChallengeTabFlowCondition : ClubChallengeCondition
{
    public override bool isActive() => isOn && isJoined;
}
