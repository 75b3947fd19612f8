namespace Velmora.Game.Content.Localization;

/// <summary>The language of the game, which outlives it.</summary>
public interface ILanguageSettings
{
    SystemLanguage getLanguage();

    void setLanguage(SystemLanguage language);
}
