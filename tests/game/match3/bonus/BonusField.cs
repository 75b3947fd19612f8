using Velmora.Game.Match3.Bonus;
using Velmora.Game.Match3.Matching;
using Velmora.Game.Match3.Model;
using Velmora.Tests.Game.Match3.Model;

namespace Velmora.Tests.Game.Match3.Bonus;

/// <summary>A field on which bonuses go off and nothing falls, so that the picture afterwards shows what they have struck.</summary>
public sealed class BonusField
{
    private const double STEP = 0.051;

    private readonly PConvertAndExplodeCommand _step;
    private readonly BonusActivationCommand _activation;

    public BonusField(params string[] rows)
    {
        level = new FieldOnlyLevel(FieldSketch.build(rows));
        _step = level.command<PConvertAndExplodeCommand>();
        _activation = level.command<BonusActivationCommand>();
    }

    public FieldOnlyLevel level { get; }

    public LevelModel model => level.levelModel;

    public IBonusBehaviourRunner runner => _step.bonusBehaviourRunner;

    public Cell this[int x, int y] => model.getCell(x, y)!;

    public string[] drawing => FieldSketch.draw(model);

    /// <summary>Whether nothing goes off any more and no cell is held.</summary>
    public bool isAtRest => model.fieldAnalyst.checkGameFieldIsReadyToFill(model);

    public void tap(int x, int y) => _activation.execute(new List<Cell> { this[x, y] }, null);

    /// <summary>Exchanges the pieces of two cells as a swap does, and sets off what comes of it.</summary>
    public void swap(GridPosition from, GridPosition to)
    {
        var (start, destination) = (model.getCell(from)!, model.getCell(to)!);
        (start.entity, destination.entity) = (destination.entity, start.entity);
        start.isSwitched = destination.isSwitched = true;
        level.levelHistory.switchHistory.addSwitchPair(start, destination);
        _activation.execute(new List<Cell> { start, destination }, null);
    }

    /// <summary>One step of the turn loop, without its time.</summary>
    public void check()
    {
        _step.execute(null, null);
        model.setCellsReadyForDamage();
    }

    public void run(double seconds)
    {
        for (var time = 0.0; time < seconds; time += STEP)
        {
            check();
            for (var frame = 0; frame < 3; frame++)
                model.clock.advance(STEP / 3);
        }
    }
}
