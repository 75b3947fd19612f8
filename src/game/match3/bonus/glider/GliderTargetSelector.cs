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

    private readonly List<Cell> _reservedCellsAsTargets = [];
    private int _currentNumberOfTargets = 1;
    private int _previousNumberOfTargets = 1;

    /// <summary>How many gliders set out for each that takes off.</summary>
    public int jetBoosterMultiplier { get; private set; } = 1;

    public void setupJetMultiplier(int value) => jetBoosterMultiplier = Math.Max(1, value);

    /// <summary>Sets how many cells one question chooses.</summary>
    public void setNumberOfTargets(int newValue, bool changePrevious)
    {
        _previousNumberOfTargets = changePrevious ? newValue : _currentNumberOfTargets;
        _currentNumberOfTargets = newValue * jetBoosterMultiplier;
    }

    public void returnTargetsToPrevious() => _currentNumberOfTargets = _previousNumberOfTargets;

    /// <summary>The cell to fly to, reserved until it is released; none when no cell will do. The goal with that index comes first.</summary>
    public List<Cell> getGliderTargets(Cell jetCell, List<Cell> gliderExplodeArea, int selectedTargetIndex)
    {
        var chosen = new List<Cell>();
        for (var i = 0; i < _currentNumberOfTargets; i++)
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
}
