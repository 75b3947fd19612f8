/*
 * Fills the bindings of one pack in the constructor, while isActive is set later by
 * LimitedTimeGeneratorContext.setActiveIcon.
 */
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Economy.Rewards.Lists;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Events.Generator.Screens;

/// <summary>One pack in the offer of the generator.</summary>
[Offers("generatorPopupItemContext1", "generatorPopupItemContext2")]
public sealed class GeneratorPopupItemContext : DataContext
{
    public GeneratorPopupItemContext(GeneratorConfigItem pack, string price, IRewardManager rewardManager, Action buy)
    {
        // An unknown reward id falls back to an empty reward, so the pack can still be built.
        var whole = rewardManager.getRewardById(pack.rewardId) ?? new();
        this["rewardAmount"] = whole.animationCredits.ToString();
        this["buy"] = buy;
        this["price"] = price;
        this["turns"] = pack.rewardsLimit;
        // A limit of 5 passes 0.2 of the whole; Math.Max turns a limit of 0 into 1, which would
        // otherwise make the fraction infinite.
        registerContext("eachTurn",
            new RewardContext(whole.share(1f / Math.Max(1, pack.rewardsLimit)), RewardContext.RewardContextType.Shop));
    }

    /// <summary>Whether it is the pack of the player's generator.</summary>
    public bool isActive { get => this[nameof(isActive)] is true; set => setValue(value); }
}
