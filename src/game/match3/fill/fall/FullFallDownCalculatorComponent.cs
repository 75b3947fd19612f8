using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Fill.Fall;

/// <summary>
/// Lets the pieces fall until nothing moves, to foresee what will enter the field, and where. Blocked cells don't hold it up.
/// </summary>
public sealed class FullFallDownCalculatorComponent : BaseFallDownCalculatorComponent
{
    /// <summary>No field takes as many steps; only pieces that go round in circles do.</summary>
    public const int MAX_STEPS = 1000;

    /// <summary>Whether some piece came into another cell during this step.</summary>
    private bool _isWeHaveFallEntities;

    public override FallGameFieldVO executeFallCalculation(bool hasFuturePieces)
    {
        _fallVO.clear();
        _entityCounter = 0;
        isWorkOnSingleFall = false;
        setupFallRowsInColum();
        dropIngredientCatcherFlags();

        var isEnded = false;
        while (!isEnded)
        {
            _isWeHaveFallEntities = false;
            calculateStep();
            isEnded = !_isWeHaveFallEntities && _fallVO.getCurrentFallStepEntitiesCount() == 0;
            _fallVO.prepareNextFallStep();
            // Also those that only waited for their way to become free.
            foreach (var cell in model.getAllCells())
                cell.entity?.behaveComponent.setIsLogicFallingFlag(false);
            if (_fallVO.fallStepIndex >= MAX_STEPS)
            {
                Log.error("The pieces of the level never come to rest: its portals lead in a circle.");
                break;
            }
        }
        return _fallVO;
    }

    protected override bool isBlocked(Cell cell) => false;

    /// <summary>The real cells stay open, or a forecast would hold up what is falling.</summary>
    protected override void blockCellForFalling(Cell cell)
    {
    }

    protected override bool isEntityFalling(Entity entity) => entity.behaveComponent.isFalling;

    protected override void setEntityToNewCell(int neededCol, int neededRow, Entity entity, Cell? currCell)
    {
        _isWeHaveFallEntities = true;
        base.setEntityToNewCell(neededCol, neededRow, entity, currCell);
    }

    protected override void spawnBySpawner()
    {
        foreach (var cell in model.getAllCells())
            if (cell.getModifierByType(CellModifierTypes.SPAWNER) is { spawnerDrop.type: not SpawnerTypes.NONE } source
                && isCellEmpty(cell) && !cell.getCellWalls(Directions.UP))
                addNewEntity(source.spawner.drop(_controller.entityPool), cell, fromGenerator: true);
    }

    protected override void spawnFromGenerator()
    {
        foreach (var generator in model.getAllCells())
            if (checkGenerator(generator) && model.getCell(generator.positionInModel + (0, 1)) is { } cell && isCellEmpty(cell))
                addNewEntity(generator.getModifierByType(CellModifierTypes.GENERATOR)!.generator.drop(model, _controller.entityPool), cell, fromGenerator: true);
    }

    protected override void setNewFallEntities()
    {
        for (var column = 0; column < _colCount; column++)
            foreach (var row in _fallEntitiesRowsInColumn[column])
                if (canEnter(column, row))
                    setNewFallEntity(column, row);
    }
}
