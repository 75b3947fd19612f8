using Velmora.Game.Match3.Elements;
using Velmora.Game.Match3.Engine;
using static Velmora.Game.Core.Constants.GameVisualConstants;
using static Velmora.Game.Match3.Model.CellModifierTypes;

namespace Velmora.Game.Match3.Model;

/// <summary>Turns the cells of a level description into cells of the field, with their elements and pieces.</summary>
public sealed class CellCreator(LevelModel model, EntityCreatorAndPool entityPool)
{
    private readonly CellBlockController _cellBlockController = new(model.clock);
    private readonly Dictionary<GridPosition, CellModifiersVO> _spanning = [];

    /// <summary>
    /// Makes every cell of the description, and tells the model where statues and special items lie.
    /// </summary>
    public void createCells(LevelCell[] gameField)
    {
        findSpanningElements(gameField);
        foreach (var cellInfo in gameField)
        {
            var cell = createFieldCell(cellInfo);
            model.setGameFieldData(cell);
            model.signOnCellsActions(cell);
        }
        model.createCellExistFlags();
    }

    private Cell createFieldCell(LevelCell cellInfo)
    {
        var cell = new Cell(model, cellInfo.gridPosition, _cellBlockController);
        cell.view = entityPool.views?.createCellView(cell);
        cell.initCellWalls(cellInfo.cellWalls);
        setCellModifiers(cell, fillCellModifiersVO(cellInfo));
        if (cellInfo.entity != null && !isEmptyGiftBox(cellInfo))
            cell.entity = entityPool.createEntityOnStartByLevelData(cell, cellInfo.entity);
        return cell;
    }

    /// <summary>A gift box without a piece stays without one; elsewhere such an entry becomes a gem.</summary>
    private static bool isEmptyGiftBox(LevelCell cellInfo) =>
        cellInfo.entity!.entityType == EntityTypes.NONE
        && Array.Exists(cellInfo.modifiers ?? [], modifier => ModifierExtMethods.isGiftBox(modifier.cellModifierType));

    /// <summary>What spans the cell first, then its own elements, one of each kind.</summary>
    private CellModifiersVO fillCellModifiersVO(LevelCell cellInfo)
    {
        var vo = _spanning.GetValueOrDefault(cellInfo.gridPosition) ?? new CellModifiersVO();
        foreach (var modifier in cellInfo.modifiers ?? [])
        {
            var copy = ModifierExtMethods.copyAsCellModifier(modifier);
            if (!vo.exists(copy))
                vo.addModifierInPool(copy);
        }
        return vo;
    }

    private void findSpanningElements(LevelCell[] gameField)
    {
        _spanning.Clear();
        foreach (var root in gameField)
            foreach (var modifier in root.modifiers ?? [])
                if (getCoveredPositions(root.gridPosition, modifier) is { } covered)
                    foreach (var position in covered)
                        addSpanningElement(position, root.gridPosition, modifier, covered);
    }

    private void addSpanningElement(GridPosition position, GridPosition root, Modifier modifier, List<GridPosition> covered)
    {
        if (!_spanning.TryGetValue(position, out var vo))
            _spanning.Add(position, vo = new CellModifiersVO());
        vo.compositeRootItemCoord[modifier.cellModifierType] = root;
        vo.connectedCellsCoord[modifier.cellModifierType] = covered;
        var copy = ModifierExtMethods.copyAsCellModifier(modifier);
        if (!vo.exists(copy))
            vo.addModifierInPool(copy);
    }

    /// <summary>Where an element lies that covers several cells, row by row; null for the others.</summary>
    public static List<GridPosition>? getCoveredPositions(GridPosition root, Modifier modifier) =>
        ElementTable.of(modifier.cellModifierType).span switch
        {
            null => new CompositeItem(modifier.type, modifier.size).getCoveredPositions(root),
            (1, 1) => null,
            var span => [.. from y in Enumerable.Range(0, span.Value.y) from x in Enumerable.Range(0, span.Value.x) select root + (x, y)],
        };

    private void setCellModifiers(Cell cell, CellModifiersVO vo)
    {
        cell.connectedCellsCoord = vo.connectedCellsCoord;
        cell.compositeRootItemCoord = vo.compositeRootItemCoord;
        foreach (var modifier in vo.modifiers)
        {
            if (modifier.portalData != null)
                cell.portalAdditionalData = modifier.portalData;
            if (modifier.bottleDrops != null)
                cell.bottleAdditionalData = new Cell.BottleAdditionalData { color = modifier.color, drops = modifier.bottleDrops };
            if (modifier.bottleV2Drops != null)
                cell.bottleV2AdditionalData = new Cell.BottleV2AdditionalData { color = modifier.color, drops = modifier.bottleV2Drops };
            // A pie has a slice of each colour of the level, whatever its description says.
            if (modifier.cellModifierType == PIE)
                modifier.setupSlices(model.colorLimit);
            modifier.gemsMissing = modifier.coloredWallTarget?.limit ?? 0;
            createView(cell, modifier);
            cell.addModifier(modifier);
        }
    }

    /// <summary>An element that spans several cells has one picture, on its root cell.</summary>
    private void createView(Cell cell, CellModifier modifier)
    {
        if (cell.compositeRootItemCoord.GetValueOrDefault(modifier.cellModifierType, cell.positionInModel) == cell.positionInModel)
            modifier.modifierView = entityPool.views?.createModifierView(cell, modifier);
    }
}
