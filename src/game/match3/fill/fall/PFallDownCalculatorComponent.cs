using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Fill.Fall;

/// <summary>
/// Lets the pieces fall by one row, as the turn loop does in every step. Blocked cells hold everything up. What enters is
/// plain and gets its kind and colour afterwards.
/// </summary>
public sealed class PFallDownCalculatorComponent : BaseFallDownCalculatorComponent
{
    /// <summary>More portals than one piece ever passes, unless they lead in a circle.</summary>
    private const int MAX_PASSAGES = 12;

    private readonly Dictionary<Entity, int> _passages = new(ReferenceEqualityComparer.Instance);
    private readonly Stack<FallGameFieldVO> _sparePlans = [];

    /// <summary>The plan holds until it is taken back, since its pieces are still on their way during the next steps.</summary>
    public override FallGameFieldVO executeFallCalculation(bool hasFuturePieces)
    {
        _fallVO = _sparePlans.TryPop(out var spare) ? spare : new FallGameFieldVO();
        _entityCounter = 0;
        isWorkOnSingleFall = true;
        calculateStep();
        return _fallVO;
    }

    /// <summary>Nobody reads the plan any more.</summary>
    public void takeBack(FallGameFieldVO plan)
    {
        plan.clear();
        _sparePlans.Push(plan);
    }

    protected override bool isBlocked(Cell cell) => cell.getBlockStatus(BlockPurpose.FALLING);

    /// <summary>A piece goes on to the next cell before its picture has reached this one.</summary>
    protected override bool isEntityFalling(Entity entity) => entity.behaveComponent.isLogicFalling;

    protected override void addNewEntity(Entity entity, Cell cell, bool fromGenerator)
    {
        _passages.Remove(entity);
        base.addNewEntity(entity, cell, fromGenerator);
    }

    /// <summary>A portal that feeds itself is taken away, or the field would never come to rest.</summary>
    protected override void onPortalPassed(Entity entity, Cell entry, Cell exit)
    {
        _passages[entity] = _passages.GetValueOrDefault(entity) + 1;
        if (_passages[entity] <= MAX_PASSAGES)
            return;
        Log.error($"The portal from {entry.positionInModel} to {exit.positionInModel} leads in a circle and is closed.");
        entry.portalAdditionalData = null;
        exit.portalAdditionalData = null;
        _passages.Clear();
        setupFallRowsInColum();
    }

    protected override void spawnBySpawner()
    {
        foreach (var cell in model.getAllCells())
            if (cell.getModifierByType(CellModifierTypes.SPAWNER) is { spawnerDrop.type: not SpawnerTypes.NONE }
                && isCellEmpty(cell) && !cell.getCellWalls(Directions.UP) && !cell.hasModifier(CellModifierTypes.GENERATOR))
                addNewEntity(createPlainGem(), cell, fromGenerator: false);
    }

    protected override void spawnFromGenerator()
    {
        foreach (var generator in model.getAllCells())
            if (checkGenerator(generator) && model.getCell(generator.positionInModel + (0, 1)) is { } cell
                && isCellEmpty(cell) && !cell.getBlockStatus(BlockPurpose.FALLING))
            {
                addNewEntity(createPlainGem(), cell, fromGenerator: false);
                _controller.elementView?.playSpawnAnimation(generator);
            }
    }

    protected override void setNewFallEntities()
    {
        for (var column = 0; column < _colCount; column++)
            foreach (var row in _fallEntitiesRowsInColumn[column])
                if (canEnter(column, row) && !isBlocked(model.getCell(column, row)!))
                    setNewFallEntity(column, row);
    }
}
