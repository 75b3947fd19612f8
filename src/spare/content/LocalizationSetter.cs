/*
 * Creates and changes localization keys within one fixed category by handing them to the upserter.
 */
using Velmora.Game.Content.Localization;

namespace Velmora.Spare.Content;

/// <inheritdoc cref="ILocalizationSetter"/>
public sealed class LocalizationSetter(
    ILocalizationKeyUpserter localizationKeyUpserter, Func<string> keyGenerationRules, string category) : ILocalizationSetter
{
    public void createLocalizationKey(string defaultText, Action<string>? keyCreated, Action? error)
    {
        var key = keyGenerationRules();
        // Each supported language starts with the same default text, so none is without one until
        // translations are set.
        var texts = SupportedLanguages.list.ToDictionary(language => language, _ => defaultText);
        // The key is reported only after the server has accepted it.
        localizationKeyUpserter.upsert(key, category, texts, () => keyCreated?.Invoke(key), error);
    }

    public void setLocalizationKey(
        string key, IReadOnlyDictionary<SystemLanguage, string> localizations, Action success, Action error) =>
        localizationKeyUpserter.upsert(key, category, localizations, success, error);
}
