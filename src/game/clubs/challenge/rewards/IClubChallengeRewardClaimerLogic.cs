namespace Velmora.Game.Clubs.Challenge.Rewards;

/// <summary>Claims the challenge's gift and bonus, and presents one after the other.</summary>
public interface IClubChallengeRewardClaimerLogic
{
    /// <param name="onComplete">Called once, however the claim ends.</param>
    void claim(Action onComplete, int rewardId, int contributorBonus);

    /// <summary>Calls back at the end of the next claim, and only then.</summary>
    void subscribeOnClaim(Action listener);
}
