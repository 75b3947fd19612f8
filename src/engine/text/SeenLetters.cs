using System.Globalization;

namespace Velmora.Engine;

/// <summary>Where what one sees as a letter begins and ends: an emoji or a letter with its signs is several characters long.</summary>
public static class SeenLetters
{
    /// <summary>The place itself if it is between two letters, or else where the one around it begins.</summary>
    public static int startAt(string text, int place)
    {
        var start = 0;
        while (start < text.Length && start + lengthAt(text, start) is var end && end <= place)
            start = end;
        return start;
    }

    /// <summary>The place itself if it is between two letters, or else where the one around it ends.</summary>
    internal static int endAt(string text, int place)
    {
        var end = 0;
        while (end < Math.Min(place, text.Length))
            end += lengthAt(text, end);
        return end;
    }

    internal static int lengthAt(string text, int start) => StringInfo.GetNextTextElementLength(text, start);
}
