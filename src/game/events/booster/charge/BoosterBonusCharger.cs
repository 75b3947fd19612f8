using Velmora.Game.Account.Levels;
using Velmora.Game.Content.Configs;
using Velmora.Game.Match3.Bonus;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Events.Booster.Charge;

/// <summary>Turns the player's own moves into points, and keeps the charge of the meter.</summary>
public sealed class BoosterBonusCharger
{
    private readonly IConfigProvider _configProvider;
    private readonly ILevelProgression _levelProgression;

    public BoosterBonusCharger(
        IConfigProvider configProvider, BonusActivationMonitor bonusActivationMonitor, GemMatchingMonitor gemMatchingMonitor,
        ILevelProgression levelProgression)
    {
        (_configProvider, _levelProgression) = (configProvider, levelProgression);
        bonusActivationMonitor.onBonusActivated += type => addPoints(config.getPointsOfBonusActivation(type));
        bonusActivationMonitor.onDoubleBonusCombined += type => addPoints(config.getPointsOfDoubleBonusCombination(type));
        gemMatchingMonitor.onCombinationAssembledManually += type => addPoints(config.getPointsOfMatching(type));
    }

    /// <summary>Raised with the part of the full charge, 0 to 1.</summary>
    public event Action<float>? onChangedCharge;

    /// <summary>Raised with the points of one move, before they are added.</summary>
    public event Action<int>? onChangedPoints;

    /// <summary>Raised by each move that leaves the meter full.</summary>
    public event Action? onCharged;

    public int currentCharge { get; private set; }

    private BoosterBonusConfig config => _configProvider.getConfig<BoosterBonusConfig>();

    /// <summary>A level without a full charge has no meter to fill.</summary>
    public void addPoints(int score)
    {
        if (score == 0 || getMaxCharge() is not (> 0 and var full))
            return;
        onChangedPoints?.Invoke(score);
        currentCharge = Math.Min(currentCharge + score, full);
        onChangedCharge?.Invoke((float)currentCharge / full);
        if (currentCharge == full)
            onCharged?.Invoke();
    }

    public int getMaxCharge() => config.getPointsToFullCharge(getCurrentLevelId());

    public bool isCharged() => currentCharge == getMaxCharge();

    public LevelID getCurrentLevelId() => _levelProgression.getCurrentLevelId();

    public void reset()
    {
        currentCharge = 0;
        onChangedCharge?.Invoke(0);
    }
}
