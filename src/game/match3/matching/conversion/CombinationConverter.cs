using Velmora.Game.Content.Parameters;
using Velmora.Game.Match3.Elements;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Matching.Conversion;

/// <summary>Turns a match into its bonus: strikes its pieces, makes one of them the bonus, then strikes what stands beside them.</summary>
public sealed class CombinationConverter : BaseComponent
{
    private readonly ObstaclesHelper _obstaclesHelper = new();
    private readonly List<Cell> _neighbors = [];
    private ILevelController _controller = null!;
    private float _convertTime;
    private float _immuneTime;

    public override void initialize(ILevelController controller)
    {
        base.initialize(controller);
        _controller = controller;
        _obstaclesHelper.initialize(controller);
        _convertTime = controller.gameParameters.getFloatValue(GameParametersKeys.GEM_CONVERT_TIME);
        _immuneTime = controller.gameParameters.getFloatValue(GameParametersKeys.IMMUNE_TO_DAMAGE_AFTER_CONVERT_TIME);
    }

    /// <summary>Puts the bonus where the player has swapped to, or else from.</summary>
    public static void updateCellForConvertation(Combination combination, Cell? swipeDestinationCell, Cell? startSwipeCell)
    {
        if (swipeDestinationCell != null && combination.cells.Contains(swipeDestinationCell))
            combination.convertationLackingCell = swipeDestinationCell;
        else if (startSwipeCell != null && combination.cells.Contains(startSwipeCell))
            combination.convertationLackingCell = startSwipeCell;
    }

    public void convertCombinationByType(Combination combination)
    {
        var target = takeSwitchedCell(combination) ?? combination.convertationLackingCell!;
        _controller.matchView?.convertTweenHandler.startConvertFlying(target, combination.cells);
        damagePieces(combination);
        if (combination.multiplier > Combination.DEFAULT_MULTIPLIER)
            spawnBonusesByMultiplier(combination);
        else
            spawnSingleBonus(combination, target);
        damageNeighbors(combination);
        _obstaclesHelper.tryToRemoveHiddenStatue();
        _obstaclesHelper.tryToRemoveSpecialItem();
    }

    private static Cell? takeSwitchedCell(Combination combination)
    {
        var switched = combination.cells.Find(cell => cell.isSwitched);
        if (switched != null)
            foreach (var cell in combination.cells)
                cell.isSwitched = false;
        return switched;
    }

    private void damagePieces(Combination combination)
    {
        _neighbors.Clear();
        var color = combination.convertationLackingCell!.entity!.gemColor;
        var blocker = new CellBlockInitiatorInfo(CellBlockInitiatorInfo.BlockedBy.Convertation);
        foreach (var cell in combination.cells)
        {
            if (!cell.hasEntityModifier())
            {
                cell.blockCellForAWhile(blocker, BlockPurpose.ALL, _convertTime);
                _neighbors.AddRange(model.checkWallsOfNeighbourCells(model.getNeighborCells(cell.positionInModel, false, false), cell));
            }
            cell.tryToDamage(color, EntityExplosionTypes.GEM, false);
        }
    }

    private void damageNeighbors(Combination combination)
    {
        for (var i = 0; i < _neighbors.Count; i++)
            if (!combination.cells.Contains(_neighbors[i]) && _neighbors.IndexOf(_neighbors[i]) == i)
                _neighbors[i].tryToDamage(combination.color, EntityExplosionTypes.COMBINATION, true);
    }

    private void spawnBonusesByMultiplier(Combination combination)
    {
        var left = combination.multiplier;
        foreach (var cell in combination.cells)
        {
            if (cell.hasEntityModifier() || cell.isIrreplaceable())
                continue;
            if (left-- > 0)
                _controller.entityPool.tryToModifyCellEntityAsBonus(cell, (int)combination.type);
            else
                cell.entity!.behaveComponent.setIsDestroyedFlag(true);
        }
    }

    private void spawnSingleBonus(Combination combination, Cell target)
    {
        if (!canEntityConvertToBonus(target))
            target = combination.convertationLackingCell = combination.cells.Find(canEntityConvertToBonus) ?? combination.convertationLackingCell!;
        if (target.isIrreplaceable())
            return;
        _controller.entityPool.tryToModifyCellEntityAsBonus(target, (int)combination.type);
        target.entity!.behaveComponent.setIsDestroyedFlag(false);
        target.entity.setAsImmuneForDamageForAWhile(_immuneTime);
    }

    /// <summary>A needed piece that has only lost its cover stays for a match that counts it.</summary>
    private static bool canEntityConvertToBonus(Cell cell) =>
        cell.entity is { } entity && !entity.hasAnyModifier() && (entity.isGem() || entity.isBall() && entity.hp == 0)
        && !cell.isIrreplaceable();
}
