using Velmora.Game.Content.Parameters;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Bonus;

/// <summary>Marks the bonus that the player has tapped or swapped. Two bonuses swapped into each other become one.</summary>
public sealed class BonusActivationCommand : FieldCommand<List<Cell>, Nothing>
{
    private readonly CellBlockInitiatorInfo _blockInitiator = new(CellBlockInitiatorInfo.BlockedBy.Switching);
    private float _timeToPrepare;
    private int _stepsAfterTap;
    private int _stepsAfterSwitch;

    /// <summary>A single bonus was marked by the player.</summary>
    public event Action<BonusTypes>? onBonusActivatedManually;

    /// <summary>Two bonuses became one.</summary>
    public event Action<DoubleBonusTypes>? onDoubleBonusCombined;

    public override void initialize(ILevelController controller)
    {
        name = "BonusActivation";
        base.initialize(controller);
        _timeToPrepare = 2 * controller.gameParameters.getFloatValue(GameParametersKeys.STEP_TIME);
        _stepsAfterTap = controller.gameParameters.getIntValue(GameParametersKeys.STEPS_TO_ACTIVATE_BONUS);
        _stepsAfterSwitch = controller.gameParameters.getIntValue(GameParametersKeys.STEPS_TO_ACTIVATE_SWITCHED_BONUS);
    }

    protected override List<Cell> take(object? data) => data as List<Cell> ?? [];

    protected override void executeExt(List<Cell> cells, Success success)
    {
        switch (cells)
        {
            case [var first, var second] when isCombined(first) || isCombined(second):
                break;
            case [var first, var second] when first.hasBonus() && second.hasBonus():
                if (cells.Exists(cell => cell.entity!.isBonusActive))
                    activateRest(cells);
                else
                    combine(first, second);
                break;
            case [var first, var second] when first.hasBonus():
                activateManually(first, _stepsAfterSwitch);
                break;
            case [var first, var second] when second.hasBonus():
                activateManually(second, _stepsAfterSwitch);
                break;
            case [var tapped] when tapped.hasBonus():
                activateManually(tapped, _stepsAfterTap);
                break;
        }
        success(default);
    }

    private static bool isCombined(Cell cell) => cell.entity is { doubleBonusType: not DoubleBonusTypes.NONE };

    /// <summary>A blast has reached one of the two while they changed places. It is past becoming part of a pair.</summary>
    private void activateRest(List<Cell> pair)
    {
        foreach (var cell in pair)
            if (!cell.entity!.isBonusActive)
                activateManually(cell, _stepsAfterSwitch);
    }

    private void activateManually(Cell cell, int steps)
    {
        activateBonus(cell, steps);
        onBonusActivatedManually?.Invoke(cell.entity!.bonusType);
    }

    private static void activateBonus(Cell cell, int steps)
    {
        cell.entity!.isBonusActive = true;
        cell.entity.stepsToActivate = steps;
    }

    /// <summary>The pair stands where the player has swiped to. What it used up counts for the goals.</summary>
    private void combine(Cell first, Cell second)
    {
        var (moved, stays) = (first.entity!.bonusType, second.entity!.bonusType);
        var kind = getCombinedKind(moved, stays);
        collectLevelTarget(kind == stays || EntityExtMethods.isRocket(kind) && EntityExtMethods.isRocket(stays) ? first : second);
        second.entity.setDoubleBonusType(moved, stays);
        controller.entityPool.modifyEntity(second.entity, EntityTypes.BONUS, (int)kind);
        activateBonus(second, _stepsAfterSwitch);
        controller.entityPool.modifyEntity(first.entity, EntityTypes.NONE, 0);
        // Until the pair holds its cells itself, a quick player could swap the leftover out of its reach.
        first.blockCellForAWhile(_blockInitiator, BlockPurpose.FALLING | BlockPurpose.SWITCHING, _timeToPrepare);
        onDoubleBonusCombined?.Invoke(second.entity.doubleBonusType);
    }

    /// <summary>A rainbow takes up every other bonus, a glider carries bombs and rockets, and a rocket lifts bombs.</summary>
    private static BonusTypes getCombinedKind(BonusTypes first, BonusTypes second)
    {
        if (first == BonusTypes.RAINBOW || second == BonusTypes.RAINBOW)
            return BonusTypes.RAINBOW;
        if (first == BonusTypes.GLIDER || second == BonusTypes.GLIDER)
            return BonusTypes.GLIDER;
        if (EntityExtMethods.isRocket(first) && EntityExtMethods.isRocket(second))
            return BonusTypes.ROCKET_H;
        return first == BonusTypes.BOMB ? second : first;
    }

    private void collectLevelTarget(Cell usedUp) => controller.levelModel.tryCollectTarget(
        usedUp, new CellData.CellDamageData { type = CellData.DamageType.BONUS, bonusType = usedUp.entity!.bonusType });
}
