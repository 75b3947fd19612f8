/*
 * Drives one refill from start to end, either for a new level without a plan or for the plan of a
 * fall after a match. Both entry points lead to fill, which has the decision maker count the worth
 * per cell, lists the free places, picks a worker by the decision and hands the move data to the
 * controller. The workers are built and wired in initialize, so that has to run before any fill.
 */
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Fill.Fall;

namespace Velmora.Game.Match3.Fill.Algorithm;

/// <summary>Runs one refill: lists the free places, gives them to the worker that the decision asks for, and reports the result.</summary>
public sealed class GFF_Foreman : BaseComponent, IGameFieldEvents
{
    private readonly GFF_FreeCellsCounter _freeCellsCounter = new();
    private readonly GFF_QuickAutofillWorker _quickAutofillWorker = new();
    private GFF_StandartAlgorithmWorker _standartWorker = null!;
    private GFF_FullBudgetAutofillWorker _fullBungetAutofillWorker = null!;
    private ILevelController _controller = null!;

    public event Action<GFF_FieldWorthData>? onGameFieldDataUpdated;

    public override void initialize(ILevelController controller)
    {
        base.initialize(controller);
        _controller = controller;
        var decisions = controller.howFillTheFieldDecisionMaker;
        _standartWorker = new GFF_StandartAlgorithmWorker(decisions.settings);
        _fullBungetAutofillWorker = new GFF_FullBudgetAutofillWorker(decisions.settings);
        // Each bonus type that falls in is passed on to the controller's autofill data.
        _fullBungetAutofillWorker.bonusCreated += controller.autoFillDataProvider.addData;
        foreach (var worker in new GFF_BaseWorker[] { _standartWorker, _fullBungetAutofillWorker })
            worker.sendFieldDataLog += onSendFieldDataLog;
        _standartWorker.init(controller);
        _quickAutofillWorker.init(controller);
        _fullBungetAutofillWorker.init(controller);
    }

    public void fillGameFieldOnLevelCreation() => fill(null, GFF_DECISION_TYPES.STANDART);

    /// <summary>Decides the new pieces of a plan.</summary>
    public void fillGameFieldAfterMatch(FallGameFieldVO plan, GFF_DECISION_TYPES currentDecision) => fill(plan, currentDecision);

    private void onSendFieldDataLog(FieldLogTypes type, GFF_FieldWorthData data)
    {
        onGameFieldDataUpdated?.Invoke(data);
        _controller.howFillTheFieldDecisionMaker.loger.showFieldData(type, data);
    }

    private void fill(FallGameFieldVO? plan, GFF_DECISION_TYPES decision)
    {
        var decisions = _controller.howFillTheFieldDecisionMaker;
        // Has to precede the worker, which asks the decision maker for the worth per cell that is
        // counted here.
        decisions.countMovesAndTargetsResults(_controller.levelHistory.countOfMoves, model.targets);
        decisions.loger.init();
        decisions.loger.showCurrentDecision(decision, _controller.levelHistory.currentMoveIndex);
        _freeCellsCounter.initFreeCellPositions(model, plan);

        // The decision travels with the result, because makeDecisionForMove reads it to avoid two
        // bonus refills in a row.
        var moveData = new GFF_StandartMoveData { moveDecision = decision };
        // STANDART and any decision not named here go to the standard worker.
        GFF_BaseWorker worker = decision switch
        {
            GFF_DECISION_TYPES.FULL_BUDGET_AUTOFILL => _fullBungetAutofillWorker,
            GFF_DECISION_TYPES.QUICK_AUTOFILL => _quickAutofillWorker,
            _ => _standartWorker,
        };
        // The worker gets the counter's own list, which the next refill clears and fills again, so
        // it must not be kept.
        worker.startWorking(_freeCellsCounter.freeCellsPositions, moveData, plan);
        _controller.onSendCurrentMoveData(moveData);
    }
}
