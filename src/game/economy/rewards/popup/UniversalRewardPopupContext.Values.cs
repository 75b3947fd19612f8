using System.Numerics;
using Velmora.Game.Economy.Rewards.Lists;

namespace Velmora.Game.Economy.Rewards.Popup;

/// <summary>What the views show.</summary>
public sealed partial class UniversalRewardPopupContext
{
    public RewardContext rewards => getContext<RewardContext>()!;

    public RewardContext? additionalRewards => getContext<RewardContext>();

    public string? header { get => getValue<string>(); set => setValue(value); }

    /// <summary>What the bonus is for.</summary>
    public string? text1 { get => getValue<string>(); set => setValue(value ?? ""); }

    public string? text2 { get => getValue<string>(); set => setValue(value ?? ""); }

    public string? tapButtonText { get => getValue<string>(); set => setValue(value); }

    /// <summary>The medal of the bonus.</summary>
    public int additionalReward { get => getValue<int>(); set => setValue(value); }

    /// <summary>The gift is still closed.</summary>
    public bool openRewardsState { get => getValue<bool>(); private set => setValue(value); }

    /// <summary>The entries can be collected.</summary>
    public bool showRewardsState { get => getValue<bool>(); private set => setValue(value); }

    public bool showAdditionalRewardsContainer { get => getValue<bool>(); private set => setValue(value); }

    public bool showAdditionalRewardsButton { get => getValue<bool>(); private set => setValue(value); }

    /// <summary>The look of the gift, -1 until it is due.</summary>
    public int rewardGiftItem { get => getValue<int>(); private set => setValue(value); }

    public Vector2 rewardPivot { get => getValue<Vector2>(); private set => setValue(value); }

    public Vector2 rewardsPosition { get => getValue<Vector2>(); private set => setValue(value); }

    public string? popupTrigger { get => getValue<string>(); set => setValue(value); }

    public string? popupResetTrigger { get => getValue<string>(); set => setValue(value); }

    /// <summary>A trigger of the gift's animator.</summary>
    public string? rewardItemTrigger { get => getValue<string>(); set => setValue(value); }

    public int sortingOrder { get => getValue<int>(); private set => setValue(value); }

    /// <summary>Put in by the view: the gift.</summary>
    public Func<Transform?>? rewardGiftTransform => getValue<Func<Transform?>>();

    /// <summary>Put in by the view: where a gift that flies in comes to rest.</summary>
    public Func<Transform?>? rewardTargetTransform => getValue<Func<Transform?>>();
}
