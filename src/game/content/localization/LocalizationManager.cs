using Velmora.Game.Content.Configs;

namespace Velmora.Game.Content.Localization;

/// <inheritdoc cref="ILocalizationManager"/>
public sealed class LocalizationManager(IConfigProvider configProvider, ILanguageSettings languageSettings) : ILocalizationManager
{
    public Action<SystemLanguage> onLanguageChanged { get; set; } = delegate { };

    private LocalizationConfig texts => configProvider.getConfig<LocalizationConfig>();

    public string getString(string key) => texts.getString(languageSettings.getLanguage(), key);

    public string translate(string text)
    {
        var translated = texts.hasString(text) ? getString(text) : text;
        return translated.Length > 0 ? translated : text;
    }
}
