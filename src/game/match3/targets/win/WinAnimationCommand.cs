using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Targets.Win;

/// <summary>
/// What the field does after the win: every bonus goes off, every move that is left becomes a bonus and goes off too, and
/// when all is quiet the win is reported. The turn loop runs the command again in each step; only the first run counts.
/// </summary>
public sealed partial class WinAnimationCommand : BaseCommand
{
    /// <summary>The cells that could be seen when the level began.</summary>
    private List<Cell> _allField = [];

    private IEnumerator<double>? _performWinFlowRoutine;
    private LevelTimer? _wait;
    private Success? _success;

    /// <summary>Whether the field was found at rest since the present step began.</summary>
    private bool _isGameFieldStable;

    public WinFlowState currentState { get; private set; } = WinFlowState.ReadyToStart;

    private LevelModel model => controller.levelModel;

    private bool hasBonuses => _allField.Exists(cell => cell.hasBonus());

    /// <summary>Moves that can still become a bonus.</summary>
    private bool hasMoves => controller.levelHistory.countOfMoves > 0 && _allField.Exists(isPlainGem);

    public override void initialize(ILevelController controller)
    {
        name = "WinAnimation";
        base.initialize(controller);
        _allField = [.. model.getAllCells().Where(cell => !cell.isHidden())];
        controller.commandFlowController.onCalculatedGameFieldStability += onCalculatedGameFieldStability;
    }

    public override void destroy()
    {
        _wait?.stop();
        currentState = WinFlowState.WinflowEnded;
        controller.commandFlowController.onCalculatedGameFieldStability -= onCalculatedGameFieldStability;
    }

    /// <summary>Ends the sequence at once and pays what it would have brought.</summary>
    public void skipWinflow()
    {
        if (currentState is WinFlowState.ReadyToStart or WinFlowState.WinflowEnded)
            return;
        _wait?.stop();
        controller.winView?.onSkipped();
        var award = estimateRewardAmount();
        if (award > 0)
            controller.surroundings.earnCrystals(award);
        controller.levelHistory.crystalsAward += award;
        end();
    }

    /// <summary>The crystals for all bonuses that stand on the field or are still to come.</summary>
    public int estimateRewardAmount() =>
        controller.surroundings.crystalsForBonus * (_allField.Count(cell => cell.hasBonus()) + Math.Max(0, controller.levelHistory.countOfMoves));

    protected override void executeExt(object? data, Success success)
    {
        if (currentState != WinFlowState.ReadyToStart)
            return;
        _success = success;
        currentState = WinFlowState.DelayToStart;
        _performWinFlowRoutine = performWinflowSteps();
        goOn();
    }

    private void onCalculatedGameFieldStability() => _isGameFieldStable = model.isGameFieldStable();

    private void goOn()
    {
        if (_performWinFlowRoutine!.MoveNext())
            _wait = model.clock.after(_performWinFlowRoutine.Current, goOn);
        else
            end();
    }

    private void end()
    {
        currentState = WinFlowState.WinflowEnded;
        _success!(true);
    }

    private IEnumerator<double> performWinflowSteps()
    {
        while (currentState != WinFlowState.WinflowEnded)
        {
            _isGameFieldStable = false;
            foreach (var seconds in getStep())
                yield return seconds;
            currentState = getNextState();
        }
    }

    private IEnumerable<double> getStep() => currentState switch
    {
        WinFlowState.DelayToStart => [0],
        WinFlowState.DisableGenerators => disableAllGenerators(),
        WinFlowState.MakeFlowerBoxesAndSurpriseBoxesImmuneToDamage => makeFlowerBoxesAndSupriseBoxesImmuneToDamage(),
        WinFlowState.DestroyAddMoves => destroyAddMoves(),
        WinFlowState.FreeBonusesFromModificators => freeBonusesFromModificatorsAndDestroyWindows(),
        WinFlowState.CreateBonuses => createBonuses(),
        WinFlowState.DestroyGliders => destroyBonusesOfTypes(BonusTypes.GLIDER),
        WinFlowState.DestroyBombs => destroyBonusesOfTypes(BonusTypes.GLIDER, BonusTypes.BOMB),
        WinFlowState.DestroyRocketsH => destroyBonusesOfTypes(BonusTypes.GLIDER, BonusTypes.BOMB, BonusTypes.ROCKET_H),
        WinFlowState.DestroyRocketsV => destroyBonusesOfTypes(BonusTypes.GLIDER, BonusTypes.BOMB, BonusTypes.ROCKET_H, BonusTypes.ROCKET_V),
        WinFlowState.DestroyRainbows =>
            destroyBonusesOfTypes(BonusTypes.GLIDER, BonusTypes.BOMB, BonusTypes.ROCKET_H, BonusTypes.ROCKET_V, BonusTypes.RAINBOW),
        WinFlowState.EnsureAutomatchesCompleted => ensureAutomatchesCompleted(),
        WinFlowState.WaitAllEntitiesFall => waitEntitiesFall(),
        _ => waitCurrenciesHitTarget(),
    };

    private WinFlowState getNextState() => currentState switch
    {
        // The bonuses that stand on the field go off before the moves become more of them.
        WinFlowState.FreeBonusesFromModificators => WinFlowState.DestroyGliders,
        WinFlowState.CreateBonuses => hasBonuses && hasMoves ? WinFlowState.CreateBonuses : WinFlowState.DestroyGliders,
        WinFlowState.DestroyRainbows => hasMoves ? WinFlowState.CreateBonuses : WinFlowState.EnsureAutomatchesCompleted,
        WinFlowState.EnsureAutomatchesCompleted => hasBonuses ? WinFlowState.DestroyGliders
            : _isGameFieldStable ? WinFlowState.WaitAllEntitiesFall
            : WinFlowState.EnsureAutomatchesCompleted,
        WinFlowState.WaitAllEntitiesFall => WinFlowState.WaitAllCurrenciesHitTarget,
        WinFlowState.WaitAllCurrenciesHitTarget => WinFlowState.WinflowEnded,
        _ => currentState + 1,
    };
}
