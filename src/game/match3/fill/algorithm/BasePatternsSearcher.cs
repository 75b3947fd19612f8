/*
 * Holds the untried layouts and turns, and the pair picked last, for subclasses that search by
 * trial. A subclass fills both lists, picks a pair, and after a failure removes the turn or the
 * layout before picking again. The picks only set the current values; the remove methods act on
 * those, so they must run before the next pick.
 */
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Fill.Algorithm;

/// <summary>Walks the layouts of a kind and their turns in random order, each at most once.</summary>
public abstract class BasePatternsSearcher(Chance chance)
{
    private static readonly Directions[] _directions = [Directions.LEFT, Directions.RIGHT, Directions.UP, Directions.DOWN];

    /// <summary>The layouts not yet tried.</summary>
    protected readonly List<int> rndPossiblePatterns = [];

    /// <summary>The turns of the present layout not yet tried.</summary>
    protected readonly List<Directions> rndPossibleDirections = [];

    protected readonly Chance chance = chance;

    public int currRandomPatternIndex { get; private set; }

    public Directions currRandomDirection { get; private set; }

    public void getRandomCombinationAndDirectionIndecies()
    {
        getRandomPatternInd();
        getRandomDirectionInd();
    }

    /// <summary>
    /// Fills the list with the indices 0 to count - 1, so a count of 3 gives 0, 1, 2. Each value
    /// occurs once, so removing the current one rules out exactly that layout.
    /// </summary>
    protected void recreatePossiblePatterns(int count)
    {
        rndPossiblePatterns.Clear();
        for (var i = 0; i < count; i++)
            rndPossiblePatterns.Add(i);
    }

    protected void recreateDirections()
    {
        rndPossibleDirections.Clear();
        rndPossibleDirections.AddRange(_directions);
    }

    protected void getRandomPatternInd() => currRandomPatternIndex = chance.pick(rndPossiblePatterns);

    protected void getRandomDirectionInd() => currRandomDirection = chance.pick(rndPossibleDirections);

    protected void removeUnsucessPatternIndex() => rndPossiblePatterns.Remove(currRandomPatternIndex);

    protected void removeUnsucessDirection() => rndPossibleDirections.Remove(currRandomDirection);
}
