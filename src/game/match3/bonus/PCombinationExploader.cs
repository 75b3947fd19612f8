using Velmora.Game.Match3.Elements;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Fill.Algorithm;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Bonus;

/// <summary>Carries out one blast: strikes its cells, then what stands beside the pieces that it destroyed.</summary>
public sealed class PCombinationExploader : BaseComponent
{
    private readonly ObstaclesHelper _obstaclesHelper = new();
    private readonly GFF_SimplePredictor _predictor = new();
    private readonly List<Cell> _neighbors = [];

    /// <summary>The pieces of the area that were destroyed, in the order of the area.</summary>
    public readonly List<Entity> explosionResult = [];

    public override void initialize(ILevelController controller)
    {
        base.initialize(controller);
        _obstaclesHelper.initialize(controller);
    }

    /// <summary>Strikes the area; the extra cell, where there is one, belongs to it.</summary>
    public void explodeCalculatedRegion(ExplosionVO explVO, bool isIgnoreNeighbourDamage, Cell? cellWhoIgnoreAsNeighbor)
    {
        _neighbors.Clear();
        var area = explVO.explosionArea;
        var color = _obstaclesHelper.findDestroyedColor(area, explVO.explosionType.isSuperExplosion());
        if (cellWhoIgnoreAsNeighbor != null)
            area.Add(cellWhoIgnoreAsNeighbor);
        foreach (var cell in area)
            damage(cell, color, explVO.explosionType);
        if (!isIgnoreNeighbourDamage)
            damageNeighbors(area, color, explVO.explosionType);
        _obstaclesHelper.tryToRemoveHiddenStatue();
        if (_obstaclesHelper.checkCenterSpecialItemTile() is { } center && !area.Contains(center))
            damageNeighbor(center, color, explVO.explosionType);
        _obstaclesHelper.tryToRemoveSpecialItem();
    }

    public override void clear() => explosionResult.Clear();

    private void damage(Cell cell, GemColors color, EntityExplosionTypes type)
    {
        cell.tryToDamage(color, type, false);
        if (cell.entity is not { } entity)
            return;
        if (entity.isGem() && entity.behaveComponent.isDestroyed || entity.isBall() && entity.behaveComponent.isBallDamaged)
            _neighbors.AddRange(model.checkWallsOfNeighbourCells(model.getNeighborCells(cell.positionInModel, false, false), cell));
        if (entity.behaveComponent.isDestroyed)
            explosionResult.Add(entity);
    }

    private void damageNeighbors(List<Cell> area, GemColors color, EntityExplosionTypes type)
    {
        for (var i = 0; i < _neighbors.Count; i++)
        {
            var cell = _neighbors[i];
            if (!area.Contains(cell) && _neighbors.IndexOf(cell) == i)
                damageNeighbor(cell, color, type);
        }
    }

    private void damageNeighbor(Cell cell, GemColors color, EntityExplosionTypes type)
    {
        cell.tryToDamage(color, type, true);
        if (cell.isCellDamaged())
            _predictor.predict(cell);
    }
}
