using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Elements;

/// <summary>
/// Lets things fly to plain gems, which wait in their cells and become them. A goal may count on each of them, so none is lost: one whose
/// gem is gone takes the next that comes there, or flies on where none will, and one that finds no gem on the whole field waits for one.
/// </summary>
public sealed class Deliveries
{
    private readonly LevelModel _model;
    private readonly CellModifierTypes _mark;
    private readonly Func<Cell, Cell, float> _fly;
    private readonly CellBlockInitiatorInfo _blockInitiator;
    private readonly TimedCalls<(Cell house, Action<Cell> convert)> _grounded;
    private readonly TimedCalls<(Cell cell, Action<Cell> convert)> _stranded;

    /// <param name="mark">What the level has put into the cells to which they fly first.</param>
    /// <param name="fly">Shows a flight from one cell to another, and tells how many seconds it takes.</param>
    public Deliveries(LevelModel model, CellBlockInitiatorInfo.BlockedBy blockedBy, CellModifierTypes mark, Func<Cell, Cell, float> fly)
    {
        (_model, _mark, _fly) = (model, mark, fly);
        _blockInitiator = new CellBlockInitiatorInfo(blockedBy);
        _grounded = new(model.clock, load => send(load.house, 1, load.convert));
        _stranded = new(model.clock, load => settle(load.cell, load.convert));
    }

    /// <summary>Sends out several that do the same to their gems.</summary>
    public void send(Cell from, int count, Action<Cell> convert)
    {
        var targets = Landings.chooseCells(_model, _mark, count);
        foreach (var target in targets)
            launch(from, target, convert);
        for (var left = count - targets.Count; left > 0; left--)
            _grounded.after(0, (from, convert));
    }

    public void launch(Cell from, Cell target, Action<Cell> convert)
    {
        target.blockCell(_blockInitiator, BlockPurpose.ALL);
        _model.fieldAnalyst.setGameFieldReadyToFill(false);
        _model.clock.after(_fly(from, target), () =>
        {
            if (Landings.canChange(target))
                convert(target);
            else
                _stranded.after(0, (target, convert));
            target.unblockCell(_blockInitiator, BlockPurpose.ALL);
        });
    }

    private void settle(Cell cell, Action<Cell> convert)
    {
        if (Landings.isFree(cell))
            convert(cell);
        else if (_model.isGameFieldStable() || cell.hasEntity() && !cell.hasGem() || cell.isIrreplaceable())
            send(cell, 1, convert);
        else
            _stranded.after(0, (cell, convert));
    }
}
