using Velmora.Game.Account.Cohorts;
using Velmora.Game.Account.Levels;
using Velmora.Game.Account.Progress;
using Velmora.Game.Clubs.Core;
using Velmora.Game.Clubs.Quest;
using Velmora.Game.Economy;
using Velmora.Game.Economy.Offers;
using Velmora.Game.Economy.Piggy;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Economy.Store;
using Velmora.Game.Events.Birdie;
using Velmora.Game.Events.Booster;
using Velmora.Game.Events.Generator;
using Velmora.Game.Level.Tutorial;
using Velmora.Game.Level.Tutorial.Prelevel;
using Velmora.Game.Level.Win;
using Velmora.Game.Match3.Fill.Budget;
using Velmora.Game.Rooms.Scene.Data;

namespace Velmora.Game.Content.Configs;

/// <summary>The names of all configurations, and which record stands for which.</summary>
public static class ConfigNames
{
    public const string SHOP_CONFIG = "shop";
    public const string REWARDS_CONFIG = "generatedRewards";
    public const string RTBA_CONFIG = "rtba";
    public const string LEVELS_COMPLETE_CONFIG = "levelsComplete";
    public const string LEVELS_RTBA_CONFIG = "levelsRtba";
    public const string LEVELS_CONFIG = "levels";
    public const string ECONOMY_CONFIG = "economy";
    public const string INITIAL_INVENTORY_CONFIG = "initialInventory";
    public const string ROOMS_CONFIG = "rooms";
    public const string TUTORIAL_CONFIG = "tutorial";
    public const string ASSETS_CONFIG = "assets";
    public const string GROUPS_CONFIG = "groups";
    public const string GROUP_QUESTS_CONFIG = "groupQuests";
    public const string EMBEDDED_ASSETS_CONFIG = "embeddedAssets";
    public const string LOCALIZATION_CONFIG = "localization";
    public const string GENERATOR_CONFIG = "generator";
    public const string GENERAL_CONFIG = "general";
    public const string FEATURE_UNLOCK_CONFIG = "featureUnlock";
    public const string PIGGY_BANK_CONFIG = "piggyBank";
    public const string LIVE_M3_CONFIG = "liveM3";
    public const string EARLY_BIRD_FOR_BEGINNERS_CONFIG = "earlyBirdForBeginners";
    public const string EARLY_BIRD_CONFIG = "earlyBird";
    public const string COHORTS_CONFIG = "cohorts";
    public const string OFFER_CONFIG = "offers";
    public const string PRELEVEL_TUTORIAL_CONFIG = "prelevelTutorial";
    public const string BOOSTER_BONUS_CONFIG = "boosterBonus";
    public const string ONE_SHOT_LEVELS = "oneShotLevels";
    public const string BONUS_LEVELS_CONFIG = "bonusLevels";
    public const string WELL_DONE_CONFIG = "wellDone";

    private static readonly (string name, Type type)[] _readable =
    [
        (SHOP_CONFIG, typeof(ShopConfig)),
        (REWARDS_CONFIG, typeof(RewardsConfig)),
        (RTBA_CONFIG, typeof(RtbaConfig)),
        (LEVELS_CONFIG, typeof(LevelsConfig)),
        (ECONOMY_CONFIG, typeof(EconomyConfig)),
        (INITIAL_INVENTORY_CONFIG, typeof(InitialInventoryConfig)),
        (ROOMS_CONFIG, typeof(RoomsConfig)),
        (TUTORIAL_CONFIG, typeof(TutorialConfig)),
        (ASSETS_CONFIG, typeof(AssetsConfig)),
        (GROUPS_CONFIG, typeof(GroupsConfig)),
        (GROUP_QUESTS_CONFIG, typeof(GroupQuestsConfig)),
        (EMBEDDED_ASSETS_CONFIG, typeof(EmbeddedAssetsConfig)),
        (LOCALIZATION_CONFIG, typeof(LocalizationConfig)),
        (GENERATOR_CONFIG, typeof(GeneratorConfig)),
        (GENERAL_CONFIG, typeof(GeneralConfig)),
        (FEATURE_UNLOCK_CONFIG, typeof(FeatureUnlockConfig)),
        (PIGGY_BANK_CONFIG, typeof(PiggyBankConfig)),
        (EARLY_BIRD_CONFIG, typeof(EarlyBirdConfig)),
        (COHORTS_CONFIG, typeof(CohortsConfig)),
        (OFFER_CONFIG, typeof(OffersConfig)),
        (PRELEVEL_TUTORIAL_CONFIG, typeof(PrelevelTutorialConfig)),
        (BOOSTER_BONUS_CONFIG, typeof(BoosterBonusConfig)),
        (ONE_SHOT_LEVELS, typeof(OneShotLevelsConfig)),
        (BONUS_LEVELS_CONFIG, typeof(BonusLevelsConfig)),
        (WELL_DONE_CONFIG, typeof(WellDoneConfig)),
        (LEVELS_COMPLETE_CONFIG, typeof(LevelsCompleteConfig)),
    ];

    private static readonly IReadOnlyDictionary<Type, string> _names = _readable.ToDictionary(one => one.type, one => one.name);

    private static readonly IReadOnlyDictionary<string, Type> _types = _readable
        .Append((LEVELS_RTBA_CONFIG, typeof(LevelsRtbaConfig)))
        .ToDictionary();

    /// <summary>The configurations that ship with the game, in the order in which they are read.</summary>
    public static readonly IReadOnlyList<string> builtIn =
    [
        REWARDS_CONFIG, SHOP_CONFIG, RTBA_CONFIG, LEVELS_CONFIG, ECONOMY_CONFIG, INITIAL_INVENTORY_CONFIG, ROOMS_CONFIG,
        TUTORIAL_CONFIG, ASSETS_CONFIG, GROUPS_CONFIG, GROUP_QUESTS_CONFIG, EMBEDDED_ASSETS_CONFIG, LOCALIZATION_CONFIG,
        GENERATOR_CONFIG, GENERAL_CONFIG, FEATURE_UNLOCK_CONFIG, PIGGY_BANK_CONFIG, EARLY_BIRD_CONFIG, OFFER_CONFIG,
        PRELEVEL_TUTORIAL_CONFIG, BOOSTER_BONUS_CONFIG, ONE_SHOT_LEVELS, BONUS_LEVELS_CONFIG, WELL_DONE_CONFIG,
        LEVELS_COMPLETE_CONFIG,
    ];

    public static string getConfigNameByClass<T>() where T : BaseConfig => getConfigNameByType(typeof(T));

    /// <summary>The name under which readers find a record; an error for a record that they can't ask for.</summary>
    public static string getConfigNameByType(Type type) =>
        _names.TryGetValue(type, out var name)
            ? name
            : throw new KeyNotFoundException(
                $"[ConfigNames] unknown config class :{type.Name} . Please register it in configNames dictionary");

    /// <summary>The names of all configurations that readers can ask for.</summary>
    public static List<string> getConfigNames() => [.. _readable.Select(one => one.name)];

    /// <summary>The record of a name, null for a name that has none.</summary>
    public static Type? getTypeByConfigName(string name) => _types.GetValueOrDefault(name);
}
