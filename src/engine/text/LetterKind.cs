namespace Velmora.Engine;

/// <summary>What a letter does to the direction in which a text is read.</summary>
internal enum LetterKind : byte
{
    /// <summary>Read from the left.</summary>
    Left,

    /// <summary>Read from the right.</summary>
    Right,

    /// <summary>Read from the right, and numbers after it are those of its text.</summary>
    Arabic,

    /// <summary>A digit, which is read from the left everywhere.</summary>
    Digit,

    /// <summary>A digit of an Arabic text.</summary>
    ArabicDigit,

    /// <summary>Plus and minus, which belong to a number.</summary>
    Sign,

    /// <summary>What stands around a number, as its currency does.</summary>
    Unit,

    /// <summary>What stands between the digits of a number.</summary>
    Separator,

    /// <summary>Goes with the letter before it: accents, and what nobody sees.</summary>
    Mark,

    /// <summary>Goes with its surroundings, as blanks and brackets do.</summary>
    Neutral,
}
