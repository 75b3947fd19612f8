/*
 * Runs one falling step over the whole field. The calculator makes a plan, the decision component
 * settles what the new pieces are, the normalizer adds the points, and the animator gets the
 * finished plan. These calls depend on that order, since each works on the entries that the
 * earlier ones left.
 */
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Fill.Fall;

/// <summary>One step of falling: pieces move on by a row, new ones enter, and everything is made ready for the next hits.</summary>
public sealed class PFallDownCommand : FieldCommand<Nothing, Nothing>
{
    private FallDownDecisionComponent _fallDecision = null!;
    private FallDownAnimatorComponent _fallAnimator = null!;
    private PFallDownCalculatorComponent _fallCalculator = null!;
    private FallDownPathNormalizerComponent _fallNormalizer = null!;

    public override void initialize(ILevelController controller)
    {
        name = "PFallDown";
        base.initialize(controller);
        _fallDecision = createAndInitComponent<FallDownDecisionComponent>();
        _fallAnimator = createAndInitComponent<FallDownAnimatorComponent>();
        _fallCalculator = createAndInitComponent<PFallDownCalculatorComponent>();
        _fallNormalizer = createAndInitComponent<FallDownPathNormalizerComponent>();
        // The calculator clears a returned plan and hands it out again, so nothing may read a plan
        // after this event.
        _fallAnimator.onPlanEnded += _fallCalculator.takeBack;
    }

    public override void destroy() => _fallAnimator.destroy();

    protected override void executeExt(Nothing data, Success success)
    {
        var model = controller.levelModel;
        // The calculator takes a piece with this flag for one that is already falling, so flags
        // from the previous step must go first.
        foreach (var cell in model.getAllCells())
            cell.entity?.behaveComponent.setIsLogicFallingFlag(false);

        var plan = _fallCalculator.executeFallCalculation(controller.howFillTheFieldDecisionMaker.isNewFallGemsReady());
        // An empty plan isn't enough to call the field ready: pieces of earlier plans may still be
        // on their way, or a bonus active.
        if (plan.entityFallPositionData.Count > 0 || model.activeBonusCounter != 0 || isAnythingFalling(model))
            model.fieldAnalyst.setGameFieldReadyToFill(false);

        foreach (var cell in model.getAllCells())
        {
            cell.entity?.behaveComponent.setIsDestroyedFlag(false);
            cell.setCellReadyForDamage();
        }

        // New pieces enter as plain gems and get their kind and colour here, before they are
        // shown.
        _fallDecision.recalculateEntitiesWithHelpOfMoveData(plan, controller);
        _fallNormalizer.createWaypoints(plan);
        _fallAnimator.animateFalling(plan);
        success(default);
    }

    private static bool isAnythingFalling(LevelModel model)
    {
        foreach (var cell in model.getAllCells())
            if (cell.entity is { behaveComponent.isFalling: true })
                return true;
        return false;
    }
}
