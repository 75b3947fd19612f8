using Velmora.Game.Match3.Matching.Moves;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Fill.Algorithm;

/// <summary>Walks the finished shapes that an autofill can plant until one fits.</summary>
public sealed class ReadyPatternsSearcher(Chance chance) : BasePatternsSearcher(chance)
{
    private static readonly BonusTypes[] _autofillPatterns = [BonusTypes.ROCKET_H, BonusTypes.BOMB];

    /// <summary>The kinds still to try.</summary>
    private readonly List<BonusTypes> _currentPatterns = [];

    public BonusTypes currPattern { get; private set; }

    /// <summary>Starts anew with a random kind; the caller draws its layout and turn.</summary>
    public void startWorkWithPatterns(ReadyPatternsHolder holder)
    {
        _currentPatterns.Clear();
        _currentPatterns.AddRange(_autofillPatterns);
        takeRandomKind(holder);
        recreateDirections();
    }

    /// <summary>Draws what to try next after a failure, or ends the search.</summary>
    public void setupNextRandomCombinationAfterCurrentTry(ReadyPatternsHolder holder, ref bool doWeNeedMoreTries)
    {
        if (!doWeNeedMoreTries)
            return;

        removeUnsucessDirection();
        if (rndPossibleDirections.Count == 0)
        {
            removeUnsucessPatternIndex();
            if (rndPossiblePatterns.Count == 0)
            {
                _currentPatterns.Remove(currPattern);
                if (_currentPatterns.Count == 0)
                {
                    doWeNeedMoreTries = false;
                    return;
                }
                takeRandomKind(holder);
            }
            recreateDirections();
            getRandomPatternInd();
        }
        getRandomDirectionInd();
    }

    private void takeRandomKind(ReadyPatternsHolder holder)
    {
        currPattern = chance.pick(_currentPatterns);
        recreatePossiblePatterns(holder.getNeededPatternCombinationsCount(currPattern));
    }
}
