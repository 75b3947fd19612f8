using Velmora.Game.Economy.Rewards.Lists;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Economy.Rewards.Chest;

/// <summary>What the popup of a chest shows.</summary>
public sealed class RewardsPopupContext : DataContext
{
    public const string NAME = "rewardsPopup";

    public Sprite? background { get => getValue<Sprite>(); set => setValue(value); }

    public Sprite? pattern { get => getValue<Sprite>(); set => setValue(value); }

    /// <summary>The entry that is shown alone.</summary>
    public Sprite? giftIcon { get => getValue<Sprite>(); set => setValue(value); }

    public string? giftCount { get => getValue<string>(); set => setValue(value); }

    public RewardContext rewards { get => getContext<RewardContext>()!; set => registerContextImplicitly(value); }
}
