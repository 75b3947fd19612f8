using Velmora.Game.Clubs.Core;
using Velmora.Game.Core.Registry;
using Velmora.Game.Economy.Payments;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Economy.Rewards.Popup;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework;
using Velmora.Game.Level;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Clubs.Challenge.Rewards;

/// <inheritdoc/>
public sealed class ClubChallengeRewardClaimerLogic(Func<IPopupManager> getPopupManager) : IClubChallengeRewardClaimerLogic
{
    private readonly OneTimeListeners _onClaimed = new();

    [InjectFromServiceLocator] private readonly IClaimClubChallengeRewardSender _claimClubChallengeRewardSender = null!;
    [InjectFromServiceLocator] private readonly IClubChallengeDataHolder _dataHolder = null!;
    [InjectFromServiceLocator] private readonly IUniversalRewardPopupController _universalRewardPopupController = null!;

    private bool _isClaiming;

    public void claim(Action onComplete, int rewardId, int contributorBonus)
    {
        _onClaimed.add(onComplete);
        if (!_isClaiming)
            claimAsync(rewardId, contributorBonus).forget();
    }

    public void subscribeOnClaim(Action listener) => _onClaimed.add(listener);

    private async Task claimAsync(int rewardId, int contributorBonus)
    {
        _isClaiming = true;
        // After the claim the next contest may be held.
        var place = _dataHolder.getData().rewards.IndexOf(rewardId) + 1;
        try
        {
            if (!await isPaid(rewardId, contributorBonus))
                return;
            getPopupManager().hideIfOpen<StartLevelPopup>();
            await present(rewardId, "clubChallengeReward", UniversalRewardRewardType.REWARD_BOX_PURPLE, place);
            await present(contributorBonus, "topContributorBonus", UniversalRewardRewardType.REWARD_BOX_RED, place: null);
        }
        finally
        {
            _isClaiming = false;
            _onClaimed.notify();
        }
    }

    private async Task<bool> isPaid(params int[] rewardIds)
    {
        var sender = _claimClubChallengeRewardSender;
        sender.prizes = [.. rewardIds.Where(static id => id > 0).Select(static id => new Prize(id, RewardTypes.CLUB_CHALLENGE))];
        return sender.prizes.Length > 0 && await ClubPayments.awaitSuccess<ClaimClubChallengeRewardCommand.Response>(sender) != null;
    }

    /// <param name="place">Of the club; null for what the player's own part in it has won.</param>
    private Task present(int rewardId, string header, UniversalRewardRewardType look, int? place) => rewardId < 1
        ? Task.CompletedTask
        : _universalRewardPopupController.setHeader(header).setEventType(IUniversalRewardPopupController.EventsType.ClubChallange)
            .setClubChallengeContribution(place == null).setSeahorsePlace(place ?? 0).setRewardType(look)
            .setRewardOffset(IUniversalRewardPopupController.RewardsPosition.Right).showAsGift(rewardId);
}
