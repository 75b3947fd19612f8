using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Bonus.Behaviours;

/// <summary>What a rainbow does to each of its targets.</summary>
public abstract class RainbowDamageStrategy
{
    /// <summary>Whether the cell that the rainbow was swapped with is dealt with among its targets, should it be one.</summary>
    public abstract bool isPartnerStruckWithOthers { get; }

    public abstract void strike(Cell target);

    public static RainbowDamageStrategy create(DoubleBonusTypes doubleBonusType, ILevelController levelController) =>
        doubleBonusType == DoubleBonusTypes.NONE
            ? new RainbowCommonDamageStrategy(levelController.levelModel)
            : new RainbowSpawnBonusStrategy(levelController, doubleBonusType);
}
