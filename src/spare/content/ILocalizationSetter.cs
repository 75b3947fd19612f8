using Velmora.Game.Content.Localization;

namespace Velmora.Spare.Content;

/// <summary>Writes the texts of one category on the server.</summary>
public interface ILocalizationSetter
{
    /// <summary>Writes a text under a new key, the same one for every language.</summary>
    void createLocalizationKey(string defaultText, Action<string>? keyCreated, Action? error);

    void setLocalizationKey(
        string key, IReadOnlyDictionary<SystemLanguage, string> localizations, Action success, Action error);
}
