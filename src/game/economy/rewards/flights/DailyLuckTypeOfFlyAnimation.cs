using System.Numerics;
using Velmora.Game.Economy.Rewards.Lists;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Economy.Rewards.Flights;

/// <summary>Lets entries fly from screens other than the reward popup: all at once, in a wider arc, each with its own hit.</summary>
public sealed class DailyLuckTypeOfFlyAnimation : IDisposable
{
    private const float ARC_BEND = 2.5f;
    private const float MYSTERY_DEAL_SCALE = 1.9f;

    private readonly PendingCalls _calls = new();

    /// <summary>Raised when an entry has folded its panels and takes off.</summary>
    public event Action<AnimatedRewardItemContext>? OnPanelsHideComplete;

    public void fly(DataListContext rewards, RewardFlyHelper helper, Action<AnimatedRewardItemContext>? onStart,
        Action<AnimatedRewardItemContext>? onComplete)
    {
        foreach (var reward in rewards.List.OfType<AnimatedRewardItemContext>().ToArray())
            fly(reward, helper, onStart, onComplete);
    }

    /// <summary>An entry that no view shows does nothing, and calls nobody.</summary>
    public void fly(AnimatedRewardItemContext? reward, RewardFlyHelper helper, Action<AnimatedRewardItemContext>? onStart,
        Action<AnimatedRewardItemContext>? onComplete)
    {
        if (reward?.getTransform?.Invoke() == null)
            return;
        onStart?.Invoke(reward);
        reward.trigger = "hidePanels";
        _calls.after(EntryFlight.FOLD_TIME, () =>
        {
            EntryFlight.takeOff(reward, helper, ARC_BEND, Ease.InCubic, _calls, () => land(reward, helper, onComplete));
            OnPanelsHideComplete?.Invoke(reward);
        });
    }

    public void fly(RewardUIItem item, RewardFlyHelper helper, Action<RewardUIItem>? onStart, Action<RewardUIItem>? onComplete)
    {
        onStart?.Invoke(item);
        item.transform.flyInArc(helper.getTargetPositionByType(item.type), ARC_BEND, EntryFlight.FLY_TIME, Ease.InCubic);
        _calls.after(EntryFlight.FLY_TIME, () => land(item, helper, onComplete));
    }

    /// <summary>Lets another picture take the entry's place and grow on its way.</summary>
    public void flyToMysteryDealReward(AnimatedRewardItemContext reward, Transform mysteryRewardToFly, Vector3 endPosition)
    {
        mysteryRewardToFly.position = reward.getPosition();
        reward.getTransform?.Invoke()?.localScale = Vector3.Zero;
        mysteryRewardToFly.tweenPosition(endPosition, EntryFlight.FLY_TIME);
        mysteryRewardToFly.tweenScale(MYSTERY_DEAL_SCALE, EntryFlight.FLY_TIME);
    }

    public void Dispose() => _calls.end();

    private static void land<T>(T flown, RewardFlyHelper helper, Action<T>? onComplete)
    {
        helper.playBarsHitAnimations();
        onComplete?.Invoke(flown);
    }
}
