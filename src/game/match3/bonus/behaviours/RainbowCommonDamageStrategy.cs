using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Bonus.Behaviours;

/// <summary>A lone rainbow destroys its targets, and what is beside them feels it like a match.</summary>
public sealed class RainbowCommonDamageStrategy(LevelModel model) : RainbowDamageStrategy
{
    public override bool isPartnerStruckWithOthers => false;

    public override void strike(Cell target)
    {
        damage(model, target);
        target.setDestroyEffectGem(false);
    }

    public static void damage(LevelModel model, Cell target)
    {
        target.tryToDamage(GemColors.NONE, EntityExplosionTypes.RAINBOW, false);
        if (!target.entity.isDestroyed())
            return;
        var neighbors = model.checkWallsOfNeighbourCells(model.getNeighborCells(target.positionInModel, false, false), target);
        for (var i = neighbors.Count - 1; i >= 0; i--)
            neighbors[i].tryToDamage(target.entity!.gemColor, EntityExplosionTypes.RAINBOW_GEM, true);
    }
}
