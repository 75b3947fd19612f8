namespace Velmora.Host;

/// <summary>Looks at the salt with which games sign. Whoever guesses it passes for one.</summary>
public static class SaltCheck
{
    private const int SHORTEST = 16;

    /// <summary>A word with a capital and a number has two. Of the salts that a host makes up, not one in 100,000 has so few.</summary>
    private const int CHANGES_OF_WORDS = 3;

    /// <summary>Whether it is short or looks like words: chance hardly leaves the small letters, the capitals and the digits together.</summary>
    public static bool isGuessable(string salt)
    {
        var kinds = salt.Where(char.IsLetterOrDigit).Select(static letter => (char.IsDigit(letter), char.IsUpper(letter))).ToList();
        return kinds.Count < SHORTEST || kinds.Zip(kinds.Skip(1)).Count(static pair => pair.First != pair.Second) <= CHANGES_OF_WORDS;
    }
}
