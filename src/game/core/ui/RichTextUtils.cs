using Velmora.Game.Core.Time;
using Velmora.Game.Economy;

namespace Velmora.Game.Core.Ui;

/// <summary>Tags for labels.</summary>
public static class RichTextUtils
{
    public const string kSizeEndTag = "</size>";

    private const string kBigSizeTag = "<size=23>";
    private const string kSmallSizeTag = "<size=20>";

    /// <summary>The small picture of a currency inside a text.</summary>
    public static string getIconTag(CurrencyTypes currency) => currency switch
    {
        CurrencyTypes.COINS => "<sprite=\"coin_icon\" index=0>",
        CurrencyTypes.CRYSTALS => "<sprite=\"crystal_icon\" index=0>",
        CurrencyTypes.TICKETS => "<sprite=\"ticket_icon\" index=0>",
        CurrencyTypes.BONUS_CREDITS => "<sprite=\"bonus_credit_icon\" index=0>",
        CurrencyTypes.ANIMATION_CREDITS => "<sprite=\"animation_credit_icon\" index=0>",
        _ => "!!unknown icon tag!!",
    };

    /// <summary>Between an hour and a day the text of a countdown is longest, so it is written smaller.</summary>
    public static string adjustTimerSize(Func<int, string> formatFunction, int seconds) =>
        (isLong(seconds) ? kSmallSizeTag : kBigSizeTag) + formatFunction(seconds) + kSizeEndTag;

    public static string adjustTimerSizeWithSizeParameters(Func<int, string> formatFunction, int seconds, int smallSize, int bigSize) =>
        $"<size={(isLong(seconds) ? smallSize : bigSize)}>{formatFunction(seconds)}{kSizeEndTag}";

    /// <summary>Makes links look like links.</summary>
    public static string convertToTextWithLinks(this string text) => wrapLinks(text, "<#7f7fe5><u>", "</u></color>");

    /// <summary>Underlines links and leaves them the colour of the text.</summary>
    public static string convertToTextWithLinksWithoutColorChange(this string text) => wrapLinks(text, "<u>", "</u>");

    private static string wrapLinks(string text, string before, string after) => text.Contains("<link", StringComparison.Ordinal)
        ? text.Replace("<link=", before + "<link=", StringComparison.Ordinal)
            .Replace("</link>", "</link>" + after, StringComparison.Ordinal)
        : text;

    private static bool isLong(int seconds) => seconds is >= TimeUtils.SECONDS_IN_AN_HOUR and < TimeUtils.SECONDS_IN_A_DAY;
}
