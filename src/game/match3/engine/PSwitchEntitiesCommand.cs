/*
 * Carries out a player's swap or tap on the field. executeExt first stops the field from being
 * filled, then sends two cells to switchCells and a single one with a bonus straight to
 * acceptMove. switchCells exchanges the pieces on trial, judges the result and puts them back,
 * after which makeSwitch does it for good or switchBack merely shows it. Success tells the caller
 * whether the move counted; for a swap that counts, this comes after the animation.
 */
using Velmora.Game.Match3.Elements.Ingredients;
using Velmora.Game.Match3.Matching;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Engine;

/// <summary>
/// Swaps two pieces if that makes a match or sets off a bonus, and lets them go back otherwise. A single cell with a bonus
/// is a tap that sets it off.
/// </summary>
public sealed class PSwitchEntitiesCommand : FieldCommand<List<Cell>, bool>
{
    /// <summary>
    /// There and back again, so twice the time of one swap.
    /// </summary>
    private const float SWITCH_BACK_TIME = 2 * AnimationParameters.SWITCH_ANIM_TIME;

    private FieldCombinationSearcher _searcher = null!;
    private CombinationComparer _comparer = null!;
    private IngredientsFallCheckerComponent _ingredientsSolver = null!;
    private CellBlockInitiatorInfo _switchEntitiesBlockInitiator = null!;

    /// <summary>A swap was made, or a tapped bonus accepted; then there is no second cell.</summary>
    public event Action<Cell, Cell?>? onSwitched;

    /// <summary>A swap begins; tells whether the field was at rest.</summary>
    public event Action<bool>? onStartSwitch;

    public override void initialize(ILevelController controller)
    {
        name = "SwitchEntities";
        base.initialize(controller);
        _searcher = createAndInitComponent<FieldCombinationSearcher>();
        _comparer = createAndInitComponent<CombinationComparer>();
        _ingredientsSolver = createAndInitComponent<IngredientsFallCheckerComponent>();
        _switchEntitiesBlockInitiator = new CellBlockInitiatorInfo(CellBlockInitiatorInfo.BlockedBy.Switching);
    }

    public override void clear()
    {
        // Only the searcher and the comparer are cleared; the ingredients solver is left as it is.
        _searcher.clear();
        _comparer.clear();
    }

    /// <summary>
    /// Data of another type, or none, becomes an empty list, which executeExt answers with false.
    /// </summary>
    protected override List<Cell> take(object? data) => data as List<Cell> ?? [];

    protected override void executeExt(List<Cell> cells, Success success)
    {
        var model = controller.levelModel;
        // Read before the ready flag is changed, so that listeners learn how the field stood
        // before this command touched it.
        var wasStable = model.isGameFieldStable();
        model.fieldAnalyst.setGameFieldReadyToFill(false);
        onStartSwitch?.Invoke(wasStable);
        switch (cells)
        {
            // Cells after the second are ignored.
            case { Count: >= 2 }:
                switchCells(cells[0], cells[1], success);
                break;
            // A single cell without a bonus falls through to the default and is refused.
            case [var tapped] when tapped.hasBonus():
                acceptMove(tapped, null, cells);
                // For a tap the caller hears of success before onSwitched is raised; makeSwitch
                // has the opposite order.
                success(true);
                onSwitched?.Invoke(tapped, null);
                break;
            default:
                success(false);
                break;
        }
    }

    private void switchCells(Cell start, Cell destination, Success success)
    {
        // These refusals come at once, with no animation and no blocking, and before the pieces
        // are touched.
        if (destination.isCellObstacleToSwitch() || CommonUseMethods.isWallOnPath(start, destination)
            || hasKey(start) || hasKey(destination))
        {
            success(false);
            return;
        }
        // The match search reads the pieces where they stand, so the swap has to be made to be
        // judged. The second exchange must always follow, or a refused swap would stay in the
        // model and makeSwitch would undo an accepted one.
        exchange(start, destination);
        var isWrong = isWrongSwitch(start, destination);
        exchange(start, destination);
        if (isWrong)
            switchBack(start, destination, success);
        else
            makeSwitch(start, destination, success);
    }

    private void makeSwitch(Cell start, Cell destination, Success success)
    {
        if (start.hasBonus() && destination.hasBonus())
            controller.switchView?.showCombineBonuses(start, destination);
        else
            controller.switchView?.showSwitch(start, destination);
        block(start, destination, AnimationParameters.SWITCH_ANIM_TIME);
        start.isSwitched = true;
        destination.isSwitched = true;
        // Must come before acceptMove, because the SwitchPair made there reads the colours in the
        // cells at that moment and has to find the swapped ones.
        exchange(start, destination);
        acceptMove(start, destination, [destination, start]);
        onSwitched?.Invoke(start, destination);
        // The model is already swapped; the answer waits on the level's clock until the pieces
        // have arrived in the picture.
        controller.levelModel.clock.after(AnimationParameters.SWITCH_ANIM_TIME, () => success(true));
    }

    private void switchBack(Cell start, Cell destination, Success success)
    {
        // Cells blocked for switching, matching or falling get no animation and no further block.
        // The refusal then goes through the clock with no delay, instead of being given within
        // this call.
        if (isBlocked(start) || isBlocked(destination))
        {
            controller.levelModel.clock.after(0, () => success(false));
            return;
        }
        controller.switchView?.showSwitchBack(start, destination);
        block(start, destination, SWITCH_BACK_TIME);
        // Told at once, while both cells stay blocked for the whole way there and back.
        success(false);
    }

    /// <summary>
    /// Shared by swaps and taps; for a tap the destination is null and the pair keeps one cell.
    /// </summary>
    private void acceptMove(Cell start, Cell? destination, List<Cell> cells)
    {
        controller.levelHistory.switchHistory.addSwitchPair(start, destination);
        controller.dropMatchesInARow();
        _ingredientsSolver.checkIngredientsAfterSwitch(cells);
    }

    private void block(Cell start, Cell destination, float seconds)
    {
        start.blockCellForAWhile(_switchEntitiesBlockInitiator, BlockPurpose.ALL, seconds);
        destination.blockCellForAWhile(_switchEntitiesBlockInitiator, BlockPurpose.ALL, seconds);
    }

    private static void exchange(Cell start, Cell destination) => CommonUseMethods.swapEntitiesInCells(start, destination);

    /// <summary>Judges the swap while the pieces stand exchanged.</summary>
    private bool isWrongSwitch(Cell start, Cell destination)
    {
        // With a bonus in either cell no match is needed. Each cell is checked against the other,
        // since either may hold the bonus.
        if (start.hasBonus() || destination.hasBonus())
            return isWrongForBonus(start, destination) || isWrongForBonus(destination, start);
        // The conditions run from left to right, so the match search is reached only when nothing
        // blocks the swap. One match, in either cell, is enough.
        return start.getBlockStatus(BlockPurpose.SWITCHING) || destination.getBlockStatus(BlockPurpose.SWITCHING)
            || start.isCellObstacleToSwitch() || destination.isCellObstacleToSwitch()
            || !hasCombination(destination) && !hasCombination(start);
    }

    /// <summary>
    /// A rainbow needs a piece it can work on: an empty cell, an ingredient, a cookie or an
    /// additional moves bonus makes the swap wrong. Other bonuses are refused here only when the
    /// cell is blocked or the bonus is already going off.
    /// </summary>
    private static bool isWrongForBonus(Cell first, Cell second) =>
        first.getBlockStatus(BlockPurpose.SWITCHING)
        || first.hasBonusOfType(BonusTypes.RAINBOW)
            && (second.entity is not { } entity || entity.isIngredient() || entity.isCookie() || entity.isAdditionalMovesBonus())
        || isGoingOff(first);

    private static bool isGoingOff(Cell cell) =>
        cell.hasBonus() && (cell.entity!.behaveComponent.isBonusActivated || cell.entity.isBonusActive);

    /// <summary>
    /// The raw groups found around the cell count only if the comparer leaves at least one of them.
    /// </summary>
    private bool hasCombination(Cell cell) =>
        cell.hasEntity() && _comparer.compareAndNormalizeRawCombination(_searcher.getRawCombinationsByColor(cell)).Count > 0;

    private static bool isBlocked(Cell cell) =>
        cell.getBlockStatus(BlockPurpose.SWITCHING) || cell.getBlockStatus(BlockPurpose.MATCHING)
        || cell.getBlockStatus(BlockPurpose.FALLING);

    private static bool hasKey(Cell cell) => cell.entity is { } entity && entity.isNotSwitchable();
}
