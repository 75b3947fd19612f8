using Velmora.Game.Clubs.Core;
using Velmora.Game.Clubs.Quest.Screens;
using Velmora.Game.Core.Registry;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Economy.Rewards.Popup;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Clubs.Quest.Rewards;

/// <inheritdoc/>
public sealed class QuestRewardClaimerLogic : IQuestRewardClaimerLogic
{
    private const float REWARDS_APPEAR_DELAY = 2.5f;

    private readonly OneTimeListeners _listeners = new();

    [InjectFromServiceLocator] private readonly IModel _model = null!;
    [InjectFromServiceLocator] private readonly IClaimQuestRewardSender _sender = null!;
    [InjectFromServiceLocator] private readonly ICheckGroupStatusLogic _status = null!;
    [InjectFromServiceLocator] private readonly IUniversalRewardPopupController _rewardPopup = null!;

    public event Action? onClaimFailed;

    public Task claiming { get; private set; } = Task.CompletedTask;

    public void claim(int questId, Action onSuccess)
    {
        _listeners.add(onSuccess);
        if (claiming.IsCompleted)
            (claiming = claimAsync(questId)).forget();
    }

    public void subscribeOnClaim(Action onClaimed) => _listeners.add(onClaimed);

    private async Task claimAsync(int questId)
    {
        _sender.questId = questId;
        var reply = await ClubPayments.awaitSuccess<ClaimQuestRewardCommand.Response>(_sender);
        _model.hideLoadingScreen();
        if (reply is { data.rewardId: > 0 and var rewardId })
        {
            await present(rewardId);
            return;
        }
        if (reply != null)
            Log.error($"[{nameof(QuestRewardClaimerLogic)}] rewardId is {reply.data.rewardId}");
        onClaimFailed?.Invoke();
    }

    private Task present(int rewardId)
    {
        Club.popups.hideIfOpen<ClubQuestSummaryPopup>();
        var gift = _rewardPopup.setHeader("teamChestRewardHeader").setRewardType(UniversalRewardRewardType.REWARD_CHEST)
            .setEventType(IUniversalRewardPopupController.EventsType.ClubQuest).setPresentsAppearTiming(REWARDS_APPEAR_DELAY)
            .setRewardOffset(IUniversalRewardPopupController.RewardsPosition.ClubQuest).showAsGift(rewardId);
        Club.popups.hideIfOpen<TeamChestBoardPopup>();
        _status.check(_ => _listeners.notify(), null);
        return gift;
    }
}
