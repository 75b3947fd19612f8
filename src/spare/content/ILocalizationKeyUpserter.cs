using Velmora.Game.Content.Localization;

namespace Velmora.Spare.Content;

/// <summary>Writes text keys on the server.</summary>
public interface ILocalizationKeyUpserter
{
    /// <summary>Calls exactly one of the two.</summary>
    void upsert(
        string key, string category, IReadOnlyDictionary<SystemLanguage, string> translations, Action? complete, Action? error);
}
