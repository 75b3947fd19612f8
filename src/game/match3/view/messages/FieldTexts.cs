using Velmora.Game.Content.Localization;

namespace Velmora.Game.Match3.View.Messages;

/// <summary>What is said over the field, in the player's language.</summary>
public static class FieldTexts
{
    /// <summary>The text of a key; the other one where no game runs around the field.</summary>
    public static string get(string key, string otherwise) =>
        GameAround.services is { } services && services.hasService<ILocalizationManager>()
        && services.getService<ILocalizationManager>().getString(key) is { Length: > 0 } text
            ? text
            : otherwise;
}
