using Velmora.Game.Match3.Bonus.Behaviours;
using Velmora.Game.Match3.Bonus.Glider;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Bonus;

/// <summary>Takes up the marked bonuses of a level, counts their steps and sets them off.</summary>
public sealed class BonusBehaviourRunner(ILevelController levelController) : IBonusBehaviourRunner
{
    private readonly List<Bonus> _bonuses = [];

    /// <summary>Those of this step: one that goes off can take itself and others off the list.</summary>
    private readonly List<Bonus> _bonusesOfStep = [];

    public GliderTargetSelector gliderTargets { get; } = new(levelController.levelModel);

    public event Action<Entity>? onActivateBonus;
    public event Action<IBonusBehaviour>? onBehaviourCreated;
    public event Action<IBonusBehaviour>? onBehaviourRemoved;

    public void checkIfBonusesReadyToActivate()
    {
        forgetLostPieces();
        foreach (var cell in levelController.levelModel.getAllCells())
            if (cell.hasBonus() && cell.entity!.isBonusActive && !isTakenUp(cell.entity))
                prepare(cell);
        _bonusesOfStep.Clear();
        _bonusesOfStep.AddRange(_bonuses);
        foreach (var bonus in _bonusesOfStep)
            if (!bonus.behaviour.isRunning)
                countDown(bonus, bonus.piece!);
    }

    /// <summary>
    /// Pieces are used again once they are gone, so a bonus lets go of its own. One that was lost before it went off never
    /// will, and must not hold up the field.
    /// </summary>
    private void forgetLostPieces()
    {
        for (var i = _bonuses.Count - 1; i >= 0; i--)
        {
            var bonus = _bonuses[i];
            if (bonus.piece == null || bonus.cell.entity == bonus.piece && bonus.piece.isBonus() && bonus.piece.isBonusActive)
                continue;
            bonus.piece = null;
            if (bonus.behaviour.isRunning)
                continue;
            Log.info($"The bonus in cell {bonus.cell} was gone before it went off");
            bonus.behaviour.cancel();
            remove(bonus);
        }
    }

    private bool isTakenUp(Entity piece)
    {
        foreach (var bonus in _bonuses)
            if (bonus.piece == piece)
                return true;
        return false;
    }

    private void prepare(Cell cell)
    {
        var behaviour = createBehaviourForBonus(cell);
        behaviour.prepareToRun();
        levelController.fieldBehaviour.recordExploded(cell.entity!.doubleBonusType);
        onBehaviourCreated?.Invoke(behaviour);
        _bonuses.Add(new Bonus(cell, behaviour) { piece = cell.entity });
    }

    private IBonusBehaviour createBehaviourForBonus(Cell cell) => cell.entity!.bonusType switch
    {
        BonusTypes.GLIDER => new GliderBehaviour(cell, levelController, gliderTargets,
            created => onBehaviourCreated?.Invoke(created), removed => onBehaviourRemoved?.Invoke(removed)),
        BonusTypes.RAINBOW when cell.entity.doubleBonusType == DoubleBonusTypes.RAINBOW_RAINBOW =>
            new RainbowRainbowBehaviour(cell, levelController),
        BonusTypes.RAINBOW => new RainbowBehaviour(cell, levelController),
        BonusTypes.BOMB => new BombBehaviour(cell, levelController),
        _ => new RocketBehaviour(cell, levelController),
    };

    private void countDown(Bonus bonus, Entity piece)
    {
        if (piece.stepsToActivate > 0)
            piece.stepsToActivate--;
        else
            setOff(bonus, piece);
    }

    private void setOff(Bonus bonus, Entity piece)
    {
        piece.behaveComponent.setIsBonusActivatedFlag(true);
        onActivateBonus?.Invoke(piece);
        bonus.behaviour.isRunning = true;
        bonus.behaviour.run(() => onCompleted(bonus));
    }

    private void onCompleted(Bonus bonus)
    {
        if (bonus.piece is { } piece && bonus.cell.entity == piece)
        {
            piece.isBonusActive = false;
            piece.behaveComponent.setIsBonusActivatedFlag(false);
        }
        bonus.behaviour.isRunning = false;
        remove(bonus);
    }

    private void remove(Bonus bonus)
    {
        _bonuses.Remove(bonus);
        onBehaviourRemoved?.Invoke(bonus.behaviour);
    }

    private sealed class Bonus(Cell cell, IBonusBehaviour behaviour)
    {
        public readonly Cell cell = cell;
        public readonly IBonusBehaviour behaviour = behaviour;

        /// <summary>The bonus on the field, null once it is gone.</summary>
        public Entity? piece;
    }
}
