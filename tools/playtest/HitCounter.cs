using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Matching;
using Velmora.Game.Match3.Model;
using static Velmora.Game.Match3.Model.CellModifierTypes;

namespace Velmora.Tools.Playtest;

/// <summary>Counts what may strike the floor of each cell, and whether that explains what the floor has lost.</summary>
public sealed class HitCounter
{
    /// <summary>What no match beside it reaches.</summary>
    private static readonly CellModifierTypes[] _floors = [PARQUET, TILES, OIL];

    private readonly LevelModel _model;
    private readonly Dictionary<Cell, int> _hits = [];
    private readonly Dictionary<Cell, int> _before = [];

    public HitCounter(LevelController level)
    {
        _model = level.levelModel;
        level.matchMonitor!.onCombinationAssembled += match => match.cells.ForEach(count);
        // What a rainbow was swapped with goes too, without a word.
        level.matchMonitor.onSwitched += (cell, partner) =>
        {
            count(cell);
            count(partner ?? cell);
        };
        level.bonusDamageMonitor!.onCellAboutToBeDamaged += (_, _, cell) => count(cell);
        level.ingameBoosterDamageMonitor!.onCellAboutToBeDamaged += (_, _, cell) => count(cell);
        level.pieDamageMonitor!.onCellAboutToBeDamaged += (_, _, cell) => count(cell);
        // Its own cell, whatever it strikes besides.
        level.commandRunner.getCommand<PConvertAndExplodeCommand>(CommandTypes.P_CONVERT_AND_EXPLODE)!.bonusBehaviourRunner.onActivateBonus += piece => count(piece.cell!);
        // A hammer goes through tiles to the parquet below.
        level.checkInGameBoosterTutorialStep += _ =>
        {
            foreach (var cell in _model.getAllCells())
                _hits[cell] = _hits.GetValueOrDefault(cell) + 2;
        };
    }

    public void begin()
    {
        _hits.Clear();
        foreach (var cell in _model.getAllCells())
            _before[cell] = countFloor(cell);
    }

    /// <summary>A floor that has lost more than it was struck, or null.</summary>
    public string? findFault() => Array.Find(_model.getAllCells(), cell => _before[cell] - countFloor(cell) > _hits.GetValueOrDefault(cell)) is { } cell
        ? $"the floor of {cell} was struck {_hits.GetValueOrDefault(cell)} times and lost {_before[cell] - countFloor(cell)}"
        : null;

    private void count(Cell cell) => _hits[cell] = _hits.GetValueOrDefault(cell) + 1;

    private static int countFloor(Cell cell) => _floors.Sum(floor => Math.Max(0, cell.getModifierHitPoints(floor)));
}
