namespace Velmora.Game.Clubs.Quest.Rewards;

/// <summary>Takes a claim of the team chest from the button to the gift.</summary>
public interface IQuestRewardClaimerLogic
{
    /// <summary>Raised when a claim was refused, or is not answered in time.</summary>
    event Action onClaimFailed;

    /// <summary>Ends when the present claim has failed or its gift is gone; at once without one.</summary>
    Task claiming { get; }

    /// <param name="onSuccess">Called once, when the club has been read again after the next claim that succeeds.</param>
    void claim(int questId, Action onSuccess);

    /// <summary>Adds such a listener without claiming.</summary>
    void subscribeOnClaim(Action onClaimed);
}
