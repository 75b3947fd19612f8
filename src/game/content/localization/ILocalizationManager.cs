namespace Velmora.Game.Content.Localization;

/// <summary>Gives the game's texts in the player's language.</summary>
public interface ILocalizationManager
{
    /// <summary>Called with the new language. Listeners add their own callback to what is there.</summary>
    Action<SystemLanguage> onLanguageChanged { get; set; }

    /// <summary>The text of a key, empty when there is none.</summary>
    string getString(string key);

    /// <summary>The text of a key; a text that is no key comes back as it is.</summary>
    string translate(string text);
}
