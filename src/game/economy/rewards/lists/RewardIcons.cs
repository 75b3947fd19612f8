using static Velmora.Game.Economy.Rewards.Lists.RewardContext;

namespace Velmora.Game.Economy.Rewards.Lists;

/// <summary>The picture of each kind of reward, the same on every screen.</summary>
public sealed class RewardIcons : DataAsset
{
    [Field] private Dictionary<RewardIcon, Sprite> _icons = [];

    public static Sprite? of(RewardIcon icon) => Resources.load<RewardIcons>("Data/RewardIcons")!._icons.GetValueOrDefault(icon);
}
