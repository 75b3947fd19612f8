using System.Reflection;
using Newtonsoft.Json;
using Velmora.Game.Core.Json;

namespace Velmora.Game.Core.Constants;

/// <summary>What many parts of the game share: the build's identity and the names of stored settings.</summary>
public static partial class ApplicationConstants
{
    public const string PRODUCT_NAME = "Velmora";
    public const string LOBBY_SCENE_KEY = "Lobby";
    public const string EMBEDDED_CONFIG_PATH = "Data/Configs";
    public const string COHORT_ID_PREFS_KEY = "CohortId";

    /// <summary>The game's id in stores.</summary>
    public const string PACKAGE_ID = "com.tarnwellapps.Velmora";

    private static readonly Shared<Environment> _environment = new(() => Environment.LOCAL);
    private static readonly Shared<string> _encryptionKey = new(() => "");
    private static readonly Shared<string> _encryptionVector = new(() => "");

    /// <summary>
    /// The number of this build (the fourth of its version) and the revision of its
    /// source, as the build stamps them on the program.
    /// </summary>
    public static string BUILD_NUMBER { get; } = $"{typeof(ApplicationConstants).Assembly.GetName().Version?.Revision ?? 0}";
    public static string GIT_COMMIT { get; } = revisionOf(typeof(ApplicationConstants).Assembly);

    /// <summary>The back end that this game talks to, chosen at its start.</summary>
    public static Environment ENV
    {
        get => _environment.value;
        set => _environment.value = value;
    }

    /// <summary>Enciphers the save files: 32 characters, the same in every release, or older saves can't be read.</summary>
    public static string ENCRIPTION_KEY
    {
        get => _encryptionKey.value;
        set => _encryptionKey.value = value;
    }

    /// <summary>Where the enciphering begins: 16 characters, as lasting as the key.</summary>
    public static string ENCRIPTION_VECTOR
    {
        get => _encryptionVector.value;
        set => _encryptionVector.value = value;
    }

    /// <summary>
    /// The rules of a reader that would rather lose a member than the record: faulty members are skipped, absent ones are
    /// not written. Each caller gets a copy of its own.
    /// </summary>
    public static JsonSerializerSettings jsonSerializerSettings
    {
        get
        {
            var settings = JsonMapper.createSettings();
            settings.NullValueHandling = NullValueHandling.Ignore;
            settings.Error = static (_, error) => error.ErrorContext.Handled = true;
            return settings;
        }
    }

    /// <summary>The environment of that name, exactly as written; any other name is a local build.</summary>
    public static Environment GetEnvironment(string env) => env switch
    {
        "DEV" => Environment.DEV,
        "STAGE" => Environment.STAGE,
        "LIVE" => Environment.LIVE,
        _ => Environment.LOCAL,
    };

    private static string revisionOf(Assembly assembly) =>
        assembly.GetCustomAttribute<AssemblyInformationalVersionAttribute>()?.InformationalVersion.Split('+').ElementAtOrDefault(1) ?? "";
}
