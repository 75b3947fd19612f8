using Velmora.Game.Ui.Binding;
using static Velmora.Game.Economy.Rewards.Lists.RewardContext;

namespace Velmora.Game.Economy.Rewards.Lists;

/// <summary>Gives the image on its object the picture of a kind of reward.</summary>
public sealed class BindRewardIcon : BindValue<RewardIcon>
{
    protected override void show(RewardIcon value) => get<Image>()!.sprite = RewardIcons.of(value);
}
