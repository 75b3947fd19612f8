using Velmora.Engine;

namespace Velmora.Game.Core.Constants;

/// <summary>What many parts of the game share: the build's identity and the names of stored settings.</summary>
public static partial class ApplicationConstants
{
    public const string PRODUCT_NAME = "Velmora";
    public const string EMBEDDED_CONFIG_PATH = "Data/Configs";
    public const string COHORT_ID_PREFS_KEY = "CohortId";

    private static readonly Shared<Environment> _environment = new(() => Environment.LOCAL);

    /// <summary>The back end that this game talks to, chosen at its start.</summary>
    public static Environment ENV
    {
        get => _environment.value;
        set => _environment.value = value;
    }

    /// <summary>The environment of that name, exactly as written; any other name is a local build.</summary>
    public static Environment GetEnvironment(string env) => env switch
    {
        "DEV" => Environment.DEV,
        "STAGE" => Environment.STAGE,
        "LIVE" => Environment.LIVE,
        _ => Environment.LOCAL,
    };
}
