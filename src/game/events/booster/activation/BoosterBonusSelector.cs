using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Events;
using Velmora.Game.Core.Tasks;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Events.Booster.Activation;

/// <summary>Chooses by weight, ahead of time, the one or two bonuses that the meter pays out next.</summary>
public sealed class BoosterBonusSelector
{
    private readonly IConfigProvider _configProvider;

    /// <summary>Its own, since it chooses also for players without a meter, whose fields must not depend on it.</summary>
    private readonly Chance _chance = new(~World.current.options.seed);

    private IReadOnlyList<BonusTypes> _currentBonuses = [];

    public BoosterBonusSelector(IEventManager eventManager, IConfigProvider configProvider)
    {
        _configProvider = configProvider;
        eventManager.addListener(GameSceneEvents.LevelCompleted, selectCurrentBonuses);
        selectCurrentBonuses();
    }

    public event Action<IReadOnlyList<BonusTypes>>? onBonusesSelected;

    public IReadOnlyList<BonusTypes> getCurrentBonuses() => _currentBonuses;

    public List<(float weight, BonusTypes[] bonuses)> getBoosterWeights() =>
        _configProvider.getConfig<BoosterBonusConfig>().getBoosterWeights(_chance);

    /// <summary>Where nothing has a weight, the last choice stays.</summary>
    public void selectCurrentBonuses()
    {
        var choices = getBoosterWeights();
        if (WeightedRandomSelector.getRandomWeightedIndex(choices, static choice => choice.weight, _chance) is not (>= 0 and var row))
            return;
        _currentBonuses = choices[row].bonuses;
        onBonusesSelected?.Invoke(_currentBonuses);
    }
}
