using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;

namespace Velmora.Game.Match3.Bonus.Glider;

/// <summary>
/// Chooses where the gliders of a level fly: to what a goal asks for, else to what stands most in the way. Gliders in the
/// air at the same time go to different cells.
/// </summary>
public sealed class GliderTargetSelector(LevelModel model)
{
    private const int GOALS = 3;

    private static readonly Shared<NumberOfTargets> _sharedNumberOfTargets = new(static () => new NumberOfTargets());

    private readonly List<Cell> _reservedCellsAsTargets = [];
    private readonly NumberOfTargets _numberOfTargets = World.currentOrNull == null ? new NumberOfTargets() : _sharedNumberOfTargets.value;
    private int _jetBoosterMultiplier = 1;

    /// <summary>How many gliders set out for each that takes off in this level.</summary>
    public int getJetMultiplier() => _jetBoosterMultiplier;

    public void setupJetMultiplier(int value) => _jetBoosterMultiplier = Math.Max(1, value);

    /// <summary>Sets how many cells one question chooses, in the levels to come too.</summary>
    public void setNumberOfTargets(int newValue, bool changePrevious)
    {
        _numberOfTargets.previous = changePrevious ? newValue : _numberOfTargets.current;
        _numberOfTargets.current = newValue * _jetBoosterMultiplier;
    }

    public void returnTargetsToPrevious() => _numberOfTargets.current = _numberOfTargets.previous;

    /// <summary>
    /// The cell to fly to, reserved until it is released; none when no cell will do. The goal with that index comes first.
    /// </summary>
    public List<Cell> getGliderTargets(Cell jetCell, List<Cell> gliderExplodeArea, int selectedTargetIndex)
    {
        var chosen = new List<Cell>();
        for (var i = 0; i < _numberOfTargets.current; i++)
        {
            var steps = new GliderTargetSteps(model, jetCell, gliderExplodeArea, _reservedCellsAsTargets);
            if (findBest(steps, selectedTargetIndex) is not { Count: > 0 } best)
                break;
            var cell = model.chance.pick(best);
            chosen.Add(cell);
            saveReservedCell(cell);
        }
        return chosen;
    }

    public void saveReservedCell(Cell cell) => _reservedCellsAsTargets.Add(cell);

    public void clearReservedCell(Cell cell) => _reservedCellsAsTargets.Remove(cell);

    public void clearReservedCells() => _reservedCellsAsTargets.Clear();

    private List<Cell>? findBest(GliderTargetSteps steps, int selectedTargetIndex)
    {
        foreach (var target in getTargetList(selectedTargetIndex))
            if (steps.getOffer(target) is { Count: > 0 } offer)
                return offer;
        return steps.getOfferWithoutTarget();
    }

    private IEnumerable<Target> getTargetList(int selectedTargetIndex)
    {
        if (model.targets?.levelTargets is not { } targets)
            yield break;
        if (targets.TryGetValue(selectedTargetIndex, out var selected))
            yield return selected;
        for (var index = 0; index < GOALS; index++)
            if (index != selectedTargetIndex && targets.TryGetValue(index, out var other))
                yield return other;
    }

    private sealed class NumberOfTargets
    {
        public int current = 1;
        public int previous = 1;
    }
}
