/*
 * Tests when features of the game open, who is told of it and how the levels and flags are looked
 * up. The provider gets a service locator that already holds the configs and their monitor; the
 * level progression is registered by the tests themselves, as several depend on what happens
 * before it is there. Tests alter the shared config in place, then move the level or report a
 * config update, and compare the answers or the news heard by listeners.
 */
using Velmora.Engine;
using Velmora.Game.Account.Levels;
using Velmora.Game.Account.Progress;
using Velmora.Game.App.Contexts;
using Velmora.Game.Content.Configs;
using Velmora.Game.Content.Updates;
using Velmora.Game.Core.Constants;
using Velmora.Game.Core.Json;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events;
using Velmora.Game.Match3.Model;
using Xunit;

namespace Velmora.Tests.Game.App.Contexts;

public sealed class FeatureStatusTests : IDisposable
{
    private readonly World _world = new();
    private readonly EmbeddedConfigProvider _configs = new();
    private readonly ConfigMonitor _monitor = new();
    private readonly Levels _levels = new();
    private readonly ServiceLocator _services = new();
    private readonly FeatureStatusProvider _features;

    /// <summary>
    /// Tests write through this property, which works because the provider hands back the same
    /// config object on each call.
    /// </summary>
    private FeatureUnlockConfig features => _configs.getConfig<FeatureUnlockConfig>();

    public FeatureStatusTests()
    {
        _services.registerService<IConfigProvider>(_configs);
        _services.registerService<IConfigMonitor>(_monitor);
        _features = new FeatureStatusProvider(_services);
    }

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// The level named must be passed, not just reached: with 10, level 10 is still closed and 11
    /// opens. The flag overrules the level, and before a progression is registered the feature is
    /// closed.
    /// </summary>
    [Fact]
    public void opensWithTheLevelAfterTheOneNamed()
    {
        features.groupsStatus = true;
        features.groups = 10;
        Assert.False(_features.isFeatureUnlocked(GameFeatures.GROUPS));
        _services.registerService<ILevelProgression>(_levels);
        _levels.goTo(10);
        Assert.False(_features.isFeatureUnlocked(GameFeatures.GROUPS));
        _levels.goTo(11);
        Assert.True(_features.isFeatureUnlocked(GameFeatures.GROUPS));
        features.groupsStatus = false;
        Assert.False(_features.isFeatureUnlocked(GameFeatures.GROUPS));
    }

    [Fact]
    public void tellsOfChangesOnce()
    {
        features.groupsStatus = true;
        features.groups = 3;
        var heard = new List<bool>();
        _features.addListener(GameFeatures.GROUPS, heard.Add);
        var isReady = false;
        // Waits for the progression: registering it in the next line must run the callback at
        // once, as no frame passes.
        _features.waitUntilInitialized(() => isReady = true);
        _services.registerService<ILevelProgression>(_levels);
        Assert.True(isReady);
        // At level 1 the feature is closed, which is where it starts, so this update is no news.
        // With 3 named, going to 3 changes nothing, 4 gives true, 5 repeats it, and switching the
        // flag off gives false once although two updates follow.
        _monitor.configsUpdated();
        _levels.goTo(3);
        _levels.goTo(4);
        _levels.goTo(5);
        features.groupsStatus = false;
        _monitor.configsUpdated();
        _monitor.configsUpdated();
        Assert.Equal([true, false], heard);
    }

    [Fact]
    public void startingOverIsNoNews()
    {
        features.groupsStatus = true;
        features.groups = 3;
        _services.registerService<ILevelProgression>(_levels);
        _monitor.configsUpdated();
        _levels.goTo(4);
        var heard = new List<bool>();
        // Added after level 4 opened the feature, so the list starts empty with the feature open.
        _features.addListener(GameFeatures.GROUPS, heard.Add);
        var progress = new Progress();
        // Registered only now, after the provider was made, and its reset must still be noticed.
        _services.registerService<IProgressReseter>(progress);
        // The level falls without an event, and the reset follows. The provider must then take the
        // closed state as its new starting point: otherwise going to level 2 would be told as a
        // change from open to closed.
        _levels.goToQuietly(1);
        progress.reset();
        _levels.goTo(2);
        Assert.Empty(heard);
        // Opening again after the reset is news, so listeners must have survived it.
        _levels.goTo(4);
        Assert.Equal([true], heard);
    }

    /// <summary>
    /// The four levels differ, so an icon tied to the wrong feature shows up. At level 4, for
    /// example, messages (2) and Facebook (3) are visible, customization (4) and clubs (5) are not.
    /// </summary>
    [Fact]
    public void eachIconAppearsWithItsOwnFeature()
    {
        (features.messages, features.facebookIcon, features.customizationIcon, features.clubsIcon) = (2, 3, 4, 5);
        features.messagesStatus = features.facebookIconStatus = features.customizationIconStatus = features.clubsIconStatus = true;
        _services.registerService<ILevelProgression>(_levels);
        _monitor.configsUpdated();
        var icons = new FeatureStatusContext(_features);
        for (var level = 2; level <= 6; level++)
        {
            _levels.goTo(level);
            Assert.Equal((level > 2, level > 3, level > 4, level > 5),
                (icons.messages, icons.facebookIcon, icons.customizationIcon, icons.clubsIcon));
        }
    }

    /// <summary>
    /// No progression is registered, so neither answer can come from a level. The tester switch is
    /// static and is consulted on each call, as the same provider changes its answer.
    /// </summary>
    [Fact]
    public void testersHaveEverything()
    {
        Assert.True(_features.isFeatureUnlocked(GameFeatures.FEATURE_ICON));
        Assert.False(_features.isFeatureUnlocked(GameFeatures.PLACEHOLDER));
        EnviromentSwitcher.magicUser = true;
        Assert.True(_features.isFeatureUnlocked(GameFeatures.PLACEHOLDER));
    }

    /// <summary>
    /// Names without a field of their own must still be found, and written back. A missing level
    /// reads as int.MaxValue, which no level can pass, and a missing flag as off. As "galaStatus"
    /// is present but false and "fairStatus" is absent, only knows() tells them apart.
    /// </summary>
    [Fact]
    public void aLiveEventFindsItsLevelAndFlagByName()
    {
        var config = JsonMapper.read<FeatureUnlockConfig>(
            """{"starRush": 4, "starRushStatus": true, "regatta": 7, "regattaStatus": true, "galaStatus": false}""");
        Assert.Equal((4, true, 7, true), (config.getLevel("starRush"), config.isOn("starRushStatus"), config.getLevel("regatta"),
            config.isOn("regattaStatus")));
        Assert.Equal((int.MaxValue, false, false), (config.getLevel("gala"), config.isOn("galaStatus"), config.isOn("fairStatus")));
        Assert.Equal([true, false], new[] { "galaStatus", "fairStatus" }.Select(config.knows));
        Assert.Contains("\"regatta\":7", JsonMapper.write(config));
    }

    /// <summary>
    /// Two events with the same feature would open and close together. A number that is no known
    /// event must throw and not fall back to some feature.
    /// </summary>
    [Fact]
    public void everyEventIsAFeature()
    {
        Assert.Distinct(Enum.GetValues<GameEventType>().Select(FeatureStatusProviderExtentions.toGameFeature));
        Assert.Throws<ArgumentException>(static () => FeatureStatusProviderExtentions.toGameFeature((GameEventType)1));
    }

    private sealed class Progress : IProgressReseter
    {
        public event Action? onProgressReset;

        public void reset() => onProgressReset?.Invoke();
    }

    /// <summary>
    /// Progression moved by hand, starting at level 1.
    /// </summary>
    private sealed class Levels : ILevelProgression
    {
        private int _level = 1;

        public event Action? currentLevelChanged;

        public void goTo(int level)
        {
            // Set before the event, so listeners that ask for the level get the new one. The event
            // is raised even if the level is the same.
            _level = level;
            currentLevelChanged?.Invoke();
        }

        /// <summary>
        /// Leaves the event out, so that a test can lower the level and let the reset be the only
        /// signal.
        /// </summary>
        public void goToQuietly(int level) => _level = level;

        public int getLevelNumber() => _level;
        public LevelID getCurrentLevelId() => new(_level, 1);
        public LevelID getPreviousLevelId() => new(_level - 1, 1);
        public LevelID getNextLevelId() => new(_level + 1, 1);
        public LevelID getMaxLevel() => new(100, 1);
        /// <summary>
        /// The version is ignored; the ids given out above carry version 1.
        /// </summary>
        public void setCurrentLevel(int levelId, int version) => goTo(levelId);
        public void gotoNextLevel() => goTo(_level + 1);
        public void gotoPreviousLevel() => goTo(_level - 1);
    }
}
