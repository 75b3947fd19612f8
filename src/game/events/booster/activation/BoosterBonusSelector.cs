using Velmora.Game.App.Events;
using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Tasks;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Events.Booster.Activation;

/// <summary>Chooses by weight, ahead of time, the one or two bonuses that the meter pays out next.</summary>
public sealed class BoosterBonusSelector
{
    private readonly IConfigProvider _configProvider;

    private IReadOnlyList<BonusTypes> _currentBonuses = [];

    public BoosterBonusSelector(IEventManager eventManager, IConfigProvider configProvider)
    {
        _configProvider = configProvider;
        eventManager.addListener(GameSceneEvents.LevelCompleted, selectCurrentBonuses);
        selectCurrentBonuses();
    }

    public event Action<IReadOnlyList<BonusTypes>>? onBonusesSelected;

    public IReadOnlyList<BonusTypes> getCurrentBonuses() => _currentBonuses;

    public List<(float weight, BonusTypes[] bonuses)> getBoosterWeights() => _configProvider.getConfig<BoosterBonusConfig>().getBoosterWeights();

    /// <summary>Where nothing has a weight, the last choice stays.</summary>
    public void selectCurrentBonuses()
    {
        var choices = getBoosterWeights();
        if (WeightedRandomSelector.getRandomWeightedIndex(choices, static choice => choice.weight) is not (>= 0 and var row))
            return;
        _currentBonuses = choices[row].bonuses;
        onBonusesSelected?.Invoke(_currentBonuses);
    }
}
