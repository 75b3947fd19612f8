using Velmora.Game.Account.Levels;
using Velmora.Game.App.Scenes;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Registry;
using Velmora.Game.Level.Win;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Level.Contexts;

/// <summary>Tells every screen what kind of level the current one is.</summary>
public sealed class LevelComplexityContext : DataContext, IDisposable
{
    public const string NAME = "levelComplexity";

    [InjectFromServiceLocator] private readonly ISceneLoader _sceneLoader = null!;
    [InjectFromServiceLocator] private readonly ILevelProgression _levelProgression = null!;
    [InjectFromServiceLocator] private readonly ILevelInfoProvider _levelInfoProvider = null!;
    [InjectFromServiceLocator] private readonly IConfigProvider _configProvider = null!;

    // Screens choose pictures by its number.
    public LevelType hardness { get => (LevelType)getValue<int>(); private set => setValue((int)value); }

    public bool isNormalLevel { get => getValue<bool>(); private set => setValue(value); }

    public bool isHardLevel { get => getValue<bool>(); private set => setValue(value); }

    public bool isSuperHardLevel { get => getValue<bool>(); private set => setValue(value); }

    public bool isOneShotLevel { get => getValue<bool>(); private set => setValue(value); }

    public bool isBonusLevel { get => getValue<bool>(); private set => setValue(value); }

    public bool isSpecialLevel { get => getValue<bool>(); private set => setValue(value); }

    /// <summary>Whether boosters can be chosen before the level.</summary>
    public bool isBoostersAvailable { get => getValue<bool>(); private set => setValue(value); }

    public void updateLevelData()
    {
        isNormalLevel = isHardLevel = isSuperHardLevel = isOneShotLevel = isBonusLevel = isSpecialLevel = false;
        isBoostersAvailable = true;
        hardness = _levelInfoProvider.currentLevel is { } level ? findType(level) : LevelType.Normal;
    }

    public void Dispose()
    {
        _levelProgression.currentLevelChanged -= onCurrentLevelChanged;
        _sceneLoader.onSceneLoaded -= onSceneLoaded;
    }

    [OnFieldsInjected]
    private void onInitialized()
    {
        _levelProgression.currentLevelChanged += onCurrentLevelChanged;
        _sceneLoader.onSceneLoaded += onSceneLoaded;
        updateLevelData();
    }

    private LevelType findType(LevelVO level)
    {
        var id = _levelProgression.getCurrentLevelId();
        if (isOneShotLevel = _configProvider.getConfig<OneShotLevelsConfig>().isOneShotLevel(id))
            return LevelType.OneShot;
        if (isBonusLevel = _configProvider.getConfig<BonusLevelsConfig>().isBonusLevel(id))
        {
            isBoostersAvailable = false;
            return LevelType.Bonus;
        }
        if (isSpecialLevel = _configProvider.getConfig<LevelsConfig>().isSpecialLevel(id.id))
        {
            isBoostersAvailable = false;
            return LevelType.Special;
        }
        isHardLevel = level.levelComplexity == LevelComplexity.HARD;
        isSuperHardLevel = level.levelComplexity == LevelComplexity.TOO_HARD;
        isNormalLevel = !isHardLevel && !isSuperHardLevel;
        return isHardLevel ? LevelType.Hard : isSuperHardLevel ? LevelType.SuperHard : LevelType.Normal;
    }

    /// <summary>The win popup keeps the look of the level that was won.</summary>
    private void onCurrentLevelChanged()
    {
        if (LevelView.current is not { isActive: true })
            updateLevelData();
        else
            GameSession.Instance?.getPopupManager().getPopup<WinPopup>(false)?.waitPopupClosing(updateLevelData);
    }

    private void onSceneLoaded(Scenes scene)
    {
        if (_sceneLoader.currentScene == Scenes.RoomScene)
            updateLevelData();
    }
}
