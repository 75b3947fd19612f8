using Velmora.Game.Account.Levels;
using Velmora.Game.Content.Configs;

namespace Velmora.Game.Match3.Boosters;

public sealed class BoosterLocker(ILevelProgression levelProgression, IConfigProvider configProvider) : IBoosterLocker
{
    private FeatureUnlockConfig unlocks => configProvider.getConfig<FeatureUnlockConfig>();

    public bool areBoostersLocked() => areBoosterOfTypeLocked(PreGameBoosterTypes.TWO_GLIDERS);

    public bool areBoosterOfTypeLocked(PreGameBoosterTypes type) => levelProgression.getLevelNumber() < getFirstLevel(type);

    public bool areBoosterOfTypeLocked(InGameBoosterTypes type) => levelProgression.getLevelNumber() < getFirstLevel(type);

    /// <summary>A booster can be used from the level after the one that unlocks it.</summary>
    public int getFirstLevel(PreGameBoosterTypes type) => 1 + type switch
    {
        PreGameBoosterTypes.ROCKET => unlocks.rocket,
        PreGameBoosterTypes.BOMB => unlocks.bomb,
        PreGameBoosterTypes.TWO_GLIDERS => unlocks.gliders,
        PreGameBoosterTypes.RAINBOW => unlocks.rainbow,
        _ => 0,
    };

    public int getFirstLevel(InGameBoosterTypes type) => 1 + type switch
    {
        InGameBoosterTypes.HAMMER => unlocks.hammer,
        InGameBoosterTypes.GLOVE => unlocks.dice,
        InGameBoosterTypes.TRAIN => unlocks.train,
        InGameBoosterTypes.FIREWORKS => unlocks.fireworks,
        _ => 0,
    };
}
