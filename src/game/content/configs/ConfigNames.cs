using System.Reflection;

namespace Velmora.Game.Content.Configs;

/// <summary>The names of all configurations, and which record stands for which.</summary>
public static class ConfigNames
{
    public const string SHOP_CONFIG = "shop";
    public const string REWARDS_CONFIG = "generatedRewards";
    public const string RTBA_CONFIG = "rtba";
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
    public const string EARLY_BIRD_CONFIG = "earlyBird";
    public const string COHORTS_CONFIG = "cohorts";
    public const string OFFER_CONFIG = "offers";
    public const string PRELEVEL_TUTORIAL_CONFIG = "prelevelTutorial";
    public const string BOOSTER_BONUS_CONFIG = "boosterBonus";
    public const string ONE_SHOT_LEVELS = "oneShotLevels";
    public const string BONUS_LEVELS_CONFIG = "bonusLevels";
    public const string WELL_DONE_CONFIG = "wellDone";
    public const string LEVELS_COMPLETE_CONFIG = "levelsComplete";

    private static readonly IReadOnlyDictionary<string, (Type type, ConfigAttribute config)> _records = typeof(ConfigNames).Assembly.GetTypes()
        .Where(static type => type.IsSubclassOf(typeof(BaseConfig)))
        .Select(static type => (type, config: type.GetCustomAttribute<ConfigAttribute>()!))
        .Where(static one => one.config != null)
        .ToDictionary(static one => one.config.name);

    /// <summary>Those that readers can ask for, in the order in which their names stand above.</summary>
    private static readonly IReadOnlyDictionary<Type, string> _names = typeof(ConfigNames).GetFields()
        .Where(static field => field.IsLiteral).OrderBy(static field => field.MetadataToken)
        .Select(static field => _records.GetValueOrDefault((string)field.GetRawConstantValue()!))
        .Where(static one => one.config?.isAskedFor == true).ToDictionary(static one => one.type, static one => one.config.name);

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

    /// <summary>The names of all configurations that readers can ask for, always in the same order.</summary>
    public static List<string> getConfigNames() => [.. _names.Values];

    /// <summary>The record of a name, null for a name that has none.</summary>
    public static Type? getTypeByConfigName(string name) => _records.GetValueOrDefault(name).type;
}
