using Velmora.Game.Core.Tasks;
using Velmora.Game.Match3.Fill.Budget;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Fill.Algorithm;

/// <summary>Chooses which kind of move the refill plants next, among those that it can afford.</summary>
public sealed class PossibleCombinationChooseHelper(RtbaConfig.Combinations worths, ICombinationWeights weights, Chance chance)
{
    private readonly PossiblePatternData[] _combinationWorth =
    [
        new(BonusTypes.SIMPLE, worths.m3, 3), new(BonusTypes.ROCKET_H, worths.rocketH, 4), new(BonusTypes.ROCKET_V, worths.rocketV, 4),
        new(BonusTypes.GLIDER, worths.glider, 4), new(BonusTypes.BOMB, worths.bomb, 5), new(BonusTypes.RAINBOW, worths.rainbow, 5),
    ];

    private readonly List<PossiblePatternData> _curPossibleCombinations = [];
    private readonly Func<PossiblePatternData, float> _weightOf = pattern => weights.getWeight(pattern.type);

    /// <summary>Kinds that have had their turn as the strongest.</summary>
    private readonly List<BonusTypes> _alreadyUsedPatterns = [];

    /// <summary>The kind chosen last.</summary>
    public PossiblePatternData? currentPatternData { get; private set; }

    /// <summary>The kinds that are to choose from.</summary>
    public IReadOnlyList<PossiblePatternData> possibleCombinations => _curPossibleCombinations;

    /// <summary>What a plain move is worth; with less left, the refill is done.</summary>
    public float smallestCombWorth => _combinationWorth[0].patternWorth;

    public float getWorth(BonusTypes type)
    {
        foreach (var pattern in _combinationWorth)
            if (pattern.type == type)
                return pattern.patternWorth;
        return 0;
    }

    /// <summary>Makes every kind that can be afforded a candidate.</summary>
    public void setupPossibleCombinationsList(GFF_FieldWorthData fieldData)
    {
        _curPossibleCombinations.Clear();
        foreach (var pattern in _combinationWorth)
            if (pattern.patternWorth <= fieldData.lackOfWorth)
                _curPossibleCombinations.Add(pattern);
        if (_curPossibleCombinations.Count == 0)
            getMostPowerfullCombination(fieldData);
    }

    /// <summary>Draws one of the candidates by its weight.</summary>
    public PossiblePatternData? getRandomPatternDataFromList()
    {
        if (_curPossibleCombinations.Count == 0)
            return null;
        var index = WeightedRandomSelector.getRandomWeightedIndex(_curPossibleCombinations, _weightOf, chance);
        // Of candidates that all weigh nothing any will do; else one that weighs nothing is never taken.
        currentPatternData = index >= 0 ? _curPossibleCombinations[index]
            : _curPossibleCombinations.FindLast(pattern => _weightOf(pattern) > 0) ?? _curPossibleCombinations[^1];
        return currentPatternData;
    }

    public void tryMaxPowerfullPatternAproach()
    {
        _alreadyUsedPatterns.Clear();
        _curPossibleCombinations.Clear();
    }

    /// <summary>Makes the costliest affordable kind that has not had its turn the only candidate; a plain move when there is none.</summary>
    public void getMostPowerfullCombination(GFF_FieldWorthData fieldData)
    {
        var best = _combinationWorth[0];
        foreach (var pattern in _combinationWorth)
            if (!_alreadyUsedPatterns.Contains(pattern.type) && pattern.patternWorth > best.patternWorth && pattern.patternWorth <= fieldData.lackOfWorth)
                best = pattern;
        currentPatternData = best;
        _curPossibleCombinations.Clear();
        _curPossibleCombinations.Add(best);
    }

    /// <summary>The kind chosen last has had its turn.</summary>
    public void getNextMaxPatternType()
    {
        if (currentPatternData != null && !_alreadyUsedPatterns.Contains(currentPatternData.type))
            _alreadyUsedPatterns.Add(currentPatternData.type);
    }
}
