using Velmora.Game.Content.Localization;
using Velmora.Game.Net.Transport;

namespace Velmora.Spare.Content;

/// <summary>Writes a text key on the server, with one text for each language.</summary>
public sealed class UpsertLocalizationKeyCommand(
    string key, string category, IReadOnlyDictionary<SystemLanguage, string> translations) : BaseServerCommand(name)
{
    public const string name = "upsertLocalizationKey";

    public string key = key;
    public string category = category;
    public Dictionary<int, string> translations = translations.ToDictionary(text => (int)text.Key, text => text.Value);

    public sealed class Response : BaseResponse;
}
