using System.Globalization;

namespace Velmora.Game.Debug;

/// <summary>A level as a tester types it: "12", or "12.3" with its version.</summary>
public readonly record struct LevelReference(int id, int version)
{
    public const int NEWEST = -1;

    public static LevelReference first => new(1, NEWEST);

    /// <summary>What the text names; this one where it names none.</summary>
    public LevelReference read(string text) => text.Split('.') switch
    {
        [var only] when numberOf(only) is { } number => new(number, NEWEST),
        [var left, var right] when numberOf(left) is { } number && numberOf(right) is { } chosen => new(number, chosen),
        _ => this,
    };

    private static int? numberOf(string digits) => int.TryParse(digits, NumberStyles.None, null, out var number) ? number : null;
}
