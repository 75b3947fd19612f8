using System.Text;
using SkiaSharp;

namespace Velmora.Engine;

/// <summary>Finds letters that the game's own fonts lack among the fonts of the system.</summary>
internal static class SystemFonts
{
    /// <summary>
    /// The fonts that have these letters; those that no font has are left out. Opens many files, so it is work for another thread.
    /// </summary>
    /// <param name="letters">What is sought.</param>
    /// <param name="like">A font of the game, whose lines the others keep to.</param>
    internal static Dictionary<Rune, Font> find(IReadOnlyCollection<Rune> letters, Font like)
    {
        var found = new Dictionary<Rune, Font>();
        foreach (var script in letters.GroupBy(isEmoji))
            foreach (var typeface in OperatingSystem.IsLinux()
                ? read(script.Key)
                : script.Select(x => SKFontManager.Default.MatchCharacter(null, SKFontStyle.Bold, null, companionOf(x))))
            {
                using var glyphs = typeface == null ? null : new SKFont(typeface);
                var fitting = script.Where(x => !found.ContainsKey(x) && glyphs?.GetGlyph(x.Value) > 0
                    && glyphs.GetGlyph(companionOf(x)) > 0).ToArray();
                if (fitting.Length == 0)
                {
                    typeface?.Dispose();
                    continue;
                }
                var font = new Font(typeface!, like);
                foreach (var letter in fitting)
                    found[letter] = font;
                if (script.All(found.ContainsKey))
                    break;
            }
        return found;
    }

    // Many fonts have the marks of Chinese and Japanese, but put them where they belong only if they have the letters, too.
    private static int companionOf(Rune letter) => letter.Value is >= 0x3000 and < 0x3040 or >= 0xFF00 and < 0xFFF0 ? '好' : letter.Value;

    // Many plain letters and signs are in emoji fonts, too, and the other way round.
    private static bool isEmoji(Rune letter) => letter.Value is >= 0x1F000 and < 0x20000 or >= 0x2600 and < 0x27C0;

    // Skia knows the fonts of Windows and of the Mac. On Linux it would need a library that not every machine has.
    private static IEnumerable<SKTypeface?> read(bool isEmoji) => folders()
        .Where(Directory.Exists)
        .SelectMany(x => Directory.EnumerateFiles(x, "*", new EnumerationOptions { RecurseSubdirectories = true }))
        .Where(x => Path.GetExtension(x).ToLowerInvariant() is ".ttf" or ".otf" or ".ttc" or ".otc")
        .OrderBy(x => strangeness(Path.GetFileName(x), isEmoji)).ThenBy(x => x, StringComparer.Ordinal)
        .Select(x => SKTypeface.FromFile(x));

    private static IEnumerable<string> folders()
    {
        var home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile, Environment.SpecialFolderOption.DoNotVerify);
        var shared = Environment.GetEnvironmentVariable("XDG_DATA_DIRS") is { Length: > 0 } chosen ? chosen : "/usr/local/share:/usr/share";
        return [Path.Combine(home, ".local/share/fonts"), Path.Combine(home, ".fonts"),
            .. shared.Split(':', StringSplitOptions.RemoveEmptyEntries).Select(x => Path.Combine(x, "fonts"))];
    }

    // The game writes in a plain bold hand.
    private static int strangeness(string file, bool isEmoji)
    {
        var score = has("Emoji") == isEmoji ? 0 : 8;
        foreach (var word in new[] { "Serif", "Mono", "Italic", "Oblique", "Thin", "Light", "Black", "Condensed" })
            score += has(word) ? 2 : 0;
        return score + (has("Bold") ? 0 : 1) + (has("Sans") ? 0 : 1);

        bool has(string word) => file.Contains(word, StringComparison.OrdinalIgnoreCase);
    }
}
