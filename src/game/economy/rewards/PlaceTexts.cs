using Velmora.Game.Content.Localization;

namespace Velmora.Game.Economy.Rewards;

/// <summary>Names the place for which a prize is given.</summary>
public static class PlaceTexts
{
    private const int PLACES_WITH_OWN_WORD = 3;

    /// <summary>The text with "1st", "2nd" and so on for its {0}.</summary>
    public static string withPlace(this string text, int place, ILocalizationManager texts) => !text.Contains("{0}") ? text
        : text.Replace("{0}", texts.getString(place is >= 1 and <= PLACES_WITH_OWN_WORD ? $"ordinal{place}" : "ordinalOther")
            .Replace("#", $"{place}"));
}
