namespace Velmora.Game.Content.Localization;

/// <inheritdoc cref="ILanguageSettings"/>
public sealed class LanguageSettings : ILanguageSettings
{
    private const string CURRENT_LANGUAGE = "CurrentLanguage";

    private SystemLanguage _currentLanguage;

    public LanguageSettings()
    {
        var stored = (SystemLanguage)World.current.settings.getInt(CURRENT_LANGUAGE, (int)SystemLanguage.Unknown);
        _currentLanguage = stored == SystemLanguage.Unknown ? SystemLanguage.English : stored;
    }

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
