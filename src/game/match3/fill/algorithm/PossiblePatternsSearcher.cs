/*
 * Strikes out layouts and directions of currPattern as they fail; the caller sets that field,
 * prepares the lists, makes the first draw and then reports each try until the flag tells it to
 * stop.
 */
using Velmora.Game.Match3.Matching.Moves;

namespace Velmora.Game.Match3.Fill.Algorithm;

/// <summary>Walks the moves of one kind until one can be planted.</summary>
public sealed class PossiblePatternsSearcher(Chance chance) : BasePatternsSearcher(chance)
{
    public PossiblePatternData currPattern = null!;

    public void prepareAllTypesOfCombinationsForCurrentPattern()
    {
        recreatePossiblePatterns(PossiblePatternsHolder.getNeededPatternCombinationsCount(currPattern.type));
        recreateDirections();
    }

    /// <summary>Draws what to try next, or ends the search.</summary>
    public void setupNextRandomCombinationAfterCurrentTry(bool isSuccess, ref bool doWeNeedMoreTries, ref bool isCombinationAdded)
    {
        if (isSuccess)
        {
            doWeNeedMoreTries = false;
            isCombinationAdded = true;
            return;
        }

        // Directions run out before a layout is given up, so 2 layouts with 4 directions each
        // would allow at most 8 tries.
        removeUnsucessDirection();
        if (rndPossibleDirections.Count > 0)
        {
            getRandomDirectionInd();
            return;
        }

        removeUnsucessPatternIndex();
        if (rndPossiblePatterns.Count > 0)
        {
            // The failed layout has used up the directions, so the next one needs a full list
            // before the draw.
            recreateDirections();
            getRandomCombinationAndDirectionIndecies();
            return;
        }

        doWeNeedMoreTries = false;
        isCombinationAdded = false;
    }
}
