/*
 * Works out from the configuration and the player's level which features are open, and tells
 * listeners when that changes. isFeatureUnlocked() computes its answer afresh on each call;
 * _statuses only remembers the last known answers for comparison. New configurations and level
 * changes go through notify(), which compares, calls the listeners and then stores the new state
 * with refresh().
 */
using Velmora.Game.Account.Levels;
using Velmora.Game.Account.Progress;
using Velmora.Game.Content.Configs;
using Velmora.Game.Content.Updates;
using Velmora.Game.Core.Constants;
using Velmora.Game.Core.Registry;

namespace Velmora.Game.App.Contexts;

/// <inheritdoc cref="IFeatureStatusProvider"/>
public sealed class FeatureStatusProvider : IFeatureStatusProvider
{
    private static readonly GameFeatures[] _features = Enum.GetValues<GameFeatures>();

    private readonly IConfigProvider _configProvider;
    /// <summary>
    /// Every feature gets its own list at the start, so adding, removing and notifying can index
    /// without a check.
    /// </summary>
    private readonly Dictionary<GameFeatures, List<Action<bool>>> _listeners = _features.ToDictionary(static x => x, static _ => new List<Action<bool>>());
    /// <summary>
    /// Empty until the first refresh(); a notify() before that calls no listener and just fills it.
    /// </summary>
    private readonly Dictionary<GameFeatures, bool> _statuses = [];
    private ILevelProgression? _levelProgression;
    private Action? _onInitialized;

    public FeatureStatusProvider(IServiceLocator serviceLocator)
    {
        _configProvider = serviceLocator.getService<IConfigProvider>();
        var monitor = serviceLocator.getService<IConfigMonitor>();
        monitor.onConfigsUpdated += notify;
        // The level progression may be registered later than this provider. Until then isReady()
        // is false and features bound to a level stay locked.
        serviceLocator.waitService<ILevelProgression>(progression =>
        {
            // Must come first: refresh() and the waiting callbacks below depend on it through
            // isReached() and isReady().
            _levelProgression = progression;
            progression.currentLevelChanged += notify;
            monitor.ensureConfigsUpdated(refresh);
            _onInitialized?.Invoke();
            // Dropped once run, so the waiting callbacks are not called again or kept alive.
            _onInitialized = null;
        });
        // A reset takes the new statuses as the base for later comparisons without calling
        // listeners.
        serviceLocator.waitService<IProgressReseter>(progress => progress.onProgressReset += refresh);
    }

    public bool isFeatureUnlocked(GameFeatures feature)
    {
        // Comes before the configuration is read, so it opens even the features that the switch
        // would answer with false.
        if (EnviromentSwitcher.magicUser)
            return true;
        var config = _configProvider.getConfig<FeatureUnlockConfig>();
        // Some features need only their switch in the configuration, others a level as well. With
        // groups set to 10 and groupsStatus on, GROUPS is locked at level 10, since 10 < 10 fails,
        // and open at level 11. A feature without a line here stays locked.
        return feature switch
        {
            GameFeatures.STARS_EVENT => config.starsEventStatus && isReached(config.starsEvent),
            GameFeatures.STARS_EVENT_FOR_BEGINNERS => config.starsEventForBeginnerStatus && isReached(config.starsEventForBeginner),
            GameFeatures.BIRDIE_BOUNTY => config.birdieBountyStatus && isReached(config.birdieBounty),
            GameFeatures.GROUPS => config.groupsStatus && isReached(config.groups),
            GameFeatures.DAILY_LUCK => config.dailyLuckStatus,
            GameFeatures.GENERATOR => config.generatorStatus,
            GameFeatures.PIGGY_BANK => config.piggyBankStatus,
            GameFeatures.RATE_US => config.rateUsStatus,
            GameFeatures.CLUB_QUESTS => config.clubQuestStatus,
            GameFeatures.ANIMATION_CREDITS => config.animationCreditsStatus,
            GameFeatures.EVENT_SCORES_CLUB => config.eventScoresClubStatus,
            GameFeatures.STARS_EVENT_PN => config.starsEvenPNStatus,
            GameFeatures.EARLY_BIRD_PN => config.earlyBirdPNStatus,
            GameFeatures.CLUB_QUESTS_PN => config.clubQuestPNStatus,
            GameFeatures.FEATURE_ICON => true,
            GameFeatures.OUT_OF_MOVES_OFFERS => config.oomOffersStatus && isReached(config.oomOffers),
            GameFeatures.DOUBLE_OFFERS => config.doubleOffersStatus && isReached(config.doubleOffers),
            GameFeatures.BOOSTER_BONUS => config.boosterBonusStatus && isReached(config.boosterBonus),
            GameFeatures.DESIGNERS_CUP => config.designersCupStatus && isReached(config.designersCup),
            GameFeatures.KITTY_RISE => config.kittyRiseStatus && isReached(config.kittyRise),
            GameFeatures.CLUB_CHALLANGE => config.clubChallengeStatus && isReached(config.clubChallange),
            GameFeatures.SEAHORSE => config.seaHorseStatus && isReached(config.seaHorse),
            GameFeatures.ISLAND_QUEST => config.islandQuestStatus && isReached(config.islandQuest),
            GameFeatures.STAR_RUSH => config.starRushStatus && isReached(config.starRush),
            GameFeatures.FACEBOOK_ICON => config.facebookIconStatus && isReached(config.facebookIcon),
            GameFeatures.CLUBS_ICON => config.clubsIconStatus && isReached(config.clubsIcon),
            GameFeatures.CUSTOMIZATION_ICON => config.customizationIconStatus && isReached(config.customizationIcon),
            GameFeatures.MESSAGES => config.messagesStatus && isReached(config.messages),
            _ => false,
        };
    }

    public void addListener(GameFeatures feature, Action<bool> onStatusChanged) => _listeners[feature].Add(onStatusChanged);

    public void removeListener(GameFeatures feature, Action<bool> onStatusChanged) => _listeners[feature].Remove(onStatusChanged);

    public bool isReady() => _levelProgression != null;

    /// <summary>
    /// Calls back inside this call when the level progression is already there, otherwise once it
    /// arrives.
    /// </summary>
    public void waitUntilInitialized(Action callback)
    {
        if (isReady())
            callback();
        else
            _onInitialized += callback;
    }

    /// <summary>A feature opens with the level after the one that the configuration names.</summary>
    private bool isReached(int level) => _levelProgression != null && level < _levelProgression.getLevelNumber();

    private void notify()
    {
        foreach (var (feature, before) in _statuses)
        {
            var now = isFeatureUnlocked(feature);
            if (now == before)
                continue;
            // The copy lets a listener add or remove listeners of the same feature while it is
            // being called; changing the list itself during the loop would throw.
            foreach (var listener in _listeners[feature].ToArray())
                listener(now);
        }
        // Stored only after the loop, which needs the old statuses to find what has changed.
        refresh();
    }

    private void refresh()
    {
        foreach (var feature in _features)
            _statuses[feature] = isFeatureUnlocked(feature);
    }
}
