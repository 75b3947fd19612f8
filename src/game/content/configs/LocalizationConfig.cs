using System.Runtime.Serialization;
using Velmora.Game.Content.Localization;

namespace Velmora.Game.Content.Configs;

/// <summary>Every text that the player reads, by key and language.</summary>
[Config(ConfigNames.LOCALIZATION_CONFIG)]
public sealed class LocalizationConfig : BaseConfig
{
    /// <summary>Stands for a dot in the keys: dots separate the names of data contexts.</summary>
    public const string utf8DotSymbol = @"\u002E";

    public Dictionary<string, Dictionary<int, string?>?> strings = [];

    private bool _hasOwnTexts;

    public override string? findFault() => _hasOwnTexts ? null : "there are no strings";

    /// <summary>The text of a key in a language, empty where there is none.</summary>
    public string getString(SystemLanguage language, string? stringId)
    {
        if (!strings.TryGetValue(lookupKey(stringId), out var texts))
        {
            Log.error("[LocalizationConfig] there is no string with id : : " + stringId);
            return "";
        }
        if (texts == null || !texts.TryGetValue((int)language, out var text))
        {
            Log.error("[LocalizationConfig] there is no string with id : " + stringId);
            return "";
        }
        return text ?? "";
    }

    public bool hasString(string? stringId) => !string.IsNullOrEmpty(stringId) && strings.ContainsKey(lookupKey(stringId));

    [OnDeserialized]
    private void addTextsOfFeatures(StreamingContext context)
    {
        _hasOwnTexts = strings.Count > 0;
        foreach (var (key, texts) in FeatureTexts.read())
            strings.TryAdd(key, texts);
    }

    private static string lookupKey(string? stringId) => stringId?.Replace(".", utf8DotSymbol) ?? "";
}
