/*
 * Sorts code points into the kinds that decide in which direction a text is read. Single signs and
 * digits are matched first, then the Unicode category is asked, and what is still open goes by its
 * range. The quick test before that only scans UTF-16 units for right-to-left ranges, lead
 * surrogates and direction marks, without sorting any letter.
 */
using System.Globalization;

namespace Velmora.Engine;

/// <summary>Tells the kinds of letters.</summary>
internal static class LetterKinds
{
    /// <summary>Whether a text may have letters that are read from the right. Quick, since most have none.</summary>
    internal static bool mayRunLeft(ReadOnlySpan<char> text) =>
        text.IndexOfAnyInRange('\u0590', '\u08FF') >= 0 || text.IndexOfAnyInRange('\uFB1D', '\uFEFE') >= 0
        || text.IndexOfAny("\uD802\uD803\uD83A\uD83B\u200F\u2067") >= 0;

    internal static LetterKind of(int letter)
    {
        // These must come first, because the category or range below would say otherwise: 0x6F5
        // would end as Arabic, 0xB2 as Neutral and 0x200F as Mark.
        switch (letter)
        {
            case '+' or '-' or 0x2212:
                return LetterKind.Sign;
            case ',' or '.' or '/' or ':' or 0xA0 or 0x60C or 0x202F:
                return LetterKind.Separator;
            case '#' or '%' or 0xB0 or 0xB1 or 0x609 or 0x60A or 0x66A or 0x2030:
                return LetterKind.Unit;
            case >= '0' and <= '9' or 0xB2 or 0xB3 or 0xB9 or >= 0x6F0 and <= 0x6F9:
                return LetterKind.Digit;
            case >= 0x660 and <= 0x669 or 0x66B or 0x66C or >= 0x600 and <= 0x605 or 0x6DD:
                return LetterKind.ArabicDigit;
            case 0x200E:
                return LetterKind.Left;
            case 0x200F:
                return LetterKind.Right;
            case 0x61C:
                return LetterKind.Arabic;
        }
        // The arms are tried in order, and >= relies on the numeric order of the enum. The
        // excepted Hebrew and Arabic signs go on to the ranges, so 0x61F becomes Arabic and 0x5BE
        // Right. Arabic is tested before Right, whose first range encloses 0x600 to 0x7BF.
        return CharUnicodeInfo.GetUnicodeCategory(letter) switch
        {
            UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark or UnicodeCategory.Format or UnicodeCategory.Control
                or UnicodeCategory.Surrogate => LetterKind.Mark,
            UnicodeCategory.CurrencySymbol => LetterKind.Unit,
            UnicodeCategory.OtherNumber => LetterKind.Neutral,
            >= UnicodeCategory.SpaceSeparator and not UnicodeCategory.PrivateUse and not UnicodeCategory.OtherNotAssigned
                when letter is not (0x61B or 0x61E or 0x61F or 0x66D or 0x6D4 or 0x5BE or 0x5C0 or 0x5C3 or 0x5C6 or 0x5F3 or 0x5F4) =>
                LetterKind.Neutral,
            _ => letter switch
            {
                >= 0x600 and < 0x7C0 or >= 0x860 and < 0x900 or >= 0xFB50 and < 0xFE00 or >= 0xFE70 and < 0xFEFF
                    or >= 0x10D00 and < 0x10D40 or >= 0x10F30 and < 0x10F70 or >= 0x1EC70 and < 0x1EF00 => LetterKind.Arabic,
                >= 0x590 and < 0x860 or >= 0xFB1D and < 0xFB50 or >= 0x10800 and < 0x11000 or >= 0x1E800 and < 0x1F000 => LetterKind.Right,
                _ => LetterKind.Left,
            },
        };
    }
}
