namespace Velmora.Game.Content.Localization;

/// <inheritdoc cref="ILanguageSettings"/>
public sealed class LanguageSettings : ILanguageSettings
{
    private const string CURRENT_LANGUAGE = "CurrentLanguage";

    private SystemLanguage _currentLanguage;

    public LanguageSettings() => _currentLanguage = find(World.current.settings);

    /// <summary>The language in which a game with these settings speaks.</summary>
    public static SystemLanguage find(StoredSettings settings) =>
        (SystemLanguage)settings.getInt(CURRENT_LANGUAGE, (int)SystemLanguage.Unknown) is var stored && stored == SystemLanguage.Unknown
            ? SystemLanguage.English
            : stored;

    public SystemLanguage getLanguage() => _currentLanguage;

    public void setLanguage(SystemLanguage language)
    {
        _currentLanguage = language;
        if (language == SystemLanguage.Unknown)
            return;
        World.current.settings.setInt(CURRENT_LANGUAGE, (int)language);
        World.current.settings.save();
    }
}
