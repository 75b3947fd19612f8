namespace Velmora.Server;

/// <summary>What players write for others to read.</summary>
public static class PlayerText
{
    /// <summary>
    /// The text with a space for each control character. No game sends any, but somebody else's program could break
    /// rows with them, or steer the host's terminal.
    /// </summary>
    public static string toOneLine(this string text) =>
        text.Any(char.IsControl) ? string.Concat(text.Select(static letter => char.IsControl(letter) ? ' ' : letter)) : text;
}
