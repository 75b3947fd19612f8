using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Fill.Fall;

/// <summary>
/// Lets the pieces fall by one row, as the turn loop does in every step. Blocked cells hold everything up. What enters is
/// plain and gets its kind and colour afterwards.
/// </summary>
public sealed class PFallDownCalculatorComponent : BaseFallDownCalculatorComponent
{
    public override FallGameFieldVO executeFallCalculation(bool hasFuturePieces)
    {
        _fallVO = new FallGameFieldVO();
        _entityCounter = 0;
        isWorkOnSingleFall = true;
        calculateStep();
        return _fallVO;
    }

    protected override bool isCellExistAndBlockedForActions(int column, int row) =>
        model.getCell(column, row) is { } cell && cell.getBlockStatus(BlockPurpose.FALLING);

    /// <summary>A piece goes on to the next cell before its picture has reached this one.</summary>
    protected override bool isEntityFalling(Entity entity) => entity.behaveComponent.isLogicFalling;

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
                addNewEntity(createPlainGem(), cell, fromGenerator: false);
    }

    protected override void setNewFallEntities()
    {
        for (var column = 0; column < _colCount; column++)
            foreach (var row in _fallEntitiesRowsInColumn[column])
                if (canEnter(column, row) && !isCellExistAndBlockedForActions(column, row))
                    setNewFallEntity(column, row);
    }
}
