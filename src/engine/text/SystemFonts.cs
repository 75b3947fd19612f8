using System.Text;
using HarfBuzzSharp;
using SkiaSharp;

namespace Velmora.Engine;

/// <summary>
/// Finds letters that the game's own fonts lack among the fonts of the system, and keeps each font that has some. It opens many
/// files, so that finding is work for another thread.
/// </summary>
internal sealed class SystemFonts : IDisposable
{
    [Memo] private static readonly uint _pixels = Tag.Parse("CBDT");

    private readonly Lock _lock = new();
    private readonly Dictionary<string, Font> _opened = [];
    private readonly Dictionary<(Script, bool), HashSet<Font>> _fontsOfScripts = [];
    private volatile bool _isGone;

    /// <summary>The fonts that have these letters; those that no font has are left out.</summary>
    /// <param name="letters">What is sought.</param>
    /// <param name="like">A font of the game, whose lines the others keep to.</param>
    internal Dictionary<Rune, Font> find(IReadOnlyCollection<Rune> letters, Font like)
    {
        var found = new Dictionary<Rune, Font>();
        lock (_lock)
            foreach (var script in letters.GroupBy(scriptOf))
            {
                if (!_fontsOfScripts.TryGetValue(script.Key, out var known))
                    _fontsOfScripts[script.Key] = known = [];
                foreach (var letter in script)
                    if (known.FirstOrDefault(x => x.has(letter.Value)) is { } font)
                        found[letter] = font;
                search(script.Where(x => !found.ContainsKey(x)).ToHashSet(), script.Key.Item2, like, found);
                known.UnionWith(script.Where(found.ContainsKey).Select(x => found[x]));
            }
        return found;
    }

    public void Dispose()
    {
        _isGone = true;
        lock (_lock)
            foreach (var font in _opened.Values)
                font.Dispose();
    }

    private void search(HashSet<Rune> letters, bool isEmoji, Font like, Dictionary<Rune, Font> found)
    {
        if (letters.Count == 0)
            return;
        foreach (var (name, typeface) in OperatingSystem.IsLinux() ? files(isEmoji) : matches(letters).Concat(families(isEmoji)))
        {
            if (_isGone)
            {
                typeface?.Dispose();
                return;
            }
            using var glyphs = typeface == null ? null : new SKFont(typeface);
            var fitting = letters.Where(x => glyphs?.GetGlyph(x.Value) > 0 && glyphs.GetGlyph(companionOf(x)) > 0).ToArray();
            var font = _opened.GetValueOrDefault(name);
            if (font == null && fitting.Length > 0)
                font = _opened[name] = new Font(typeface!, like);
            if (font?.typeface != typeface)
                typeface?.Dispose();
            foreach (var letter in fitting)
                found[letter] = font!;
            letters.ExceptWith(fitting);
            if (letters.Count == 0)
                return;
        }
    }

    // Many fonts have the marks of Chinese and Japanese, but put them where they belong only if they have the letters, too.
    private static int companionOf(Rune letter) => letter.Value is >= 0x3000 and < 0x3040 or >= 0xFF00 and < 0xFFF0 ? '好' : letter.Value;

    // Many plain letters and signs are in emoji fonts, too, and the other way round.
    private static (Script, bool isEmoji) scriptOf(Rune letter) => (UnicodeFunctions.Default.GetScript((uint)companionOf(letter)),
        letter.Value is >= 0x1F000 and < 0x20000 or >= 0x2600 and < 0x27C0 or 0x20E3);

    private static IEnumerable<(string name, SKTypeface? typeface)> matches(HashSet<Rune> letters)
    {
        foreach (var letter in letters.ToArray())
            if (letters.Contains(letter)
                && SKFontManager.Default.MatchCharacter(null, SKFontStyle.Bold, null, companionOf(letter)) is { } typeface)
                yield return (nameOf(typeface), typeface);
    }

    // Wine has a match for few scripts only, and nothing there draws letters that are pixels.
    private static IEnumerable<(string name, SKTypeface? typeface)> families(bool isEmoji)
    {
        foreach (var family in SKFontManager.Default.FontFamilies
            .OrderBy(x => strangeness(x, isEmoji)).ThenBy(x => x, StringComparer.Ordinal))
            if (SKFontManager.Default.MatchFamily(family, SKFontStyle.Bold) is { } typeface)
                if (typeface.GetTableTags()?.Contains(_pixels) == true)
                    typeface.Dispose();
                else
                    yield return (nameOf(typeface), typeface);
    }

    private static string nameOf(SKTypeface typeface) =>
        $"{typeface.FamilyName} {typeface.FontWeight} {typeface.FontWidth} {typeface.FontSlant}";

    // Skia knows the fonts of Windows and of the Mac. On Linux it would need a library that not every machine has.
    private IEnumerable<(string name, SKTypeface? typeface)> files(bool isEmoji) => folders()
        .Where(Directory.Exists)
        .SelectMany(x => Directory.EnumerateFiles(x, "*", new EnumerationOptions { RecurseSubdirectories = true }))
        .Where(x => Path.GetExtension(x).ToLowerInvariant() is ".ttf" or ".otf" or ".ttc" or ".otc")
        .OrderBy(x => strangeness(Path.GetFileName(x), isEmoji)).ThenBy(x => x, StringComparer.Ordinal)
        .Select(x => (x, _opened.TryGetValue(x, out var font) ? font.typeface : (SKTypeface?)SKTypeface.FromFile(x)));

    private static IEnumerable<string> folders()
    {
        var shared = Environment.GetEnvironmentVariable("XDG_DATA_DIRS") is { Length: > 0 } chosen ? chosen : "/usr/local/share:/usr/share";
        return [Path.Combine(find(Environment.SpecialFolder.LocalApplicationData), "fonts"),
            Path.Combine(find(Environment.SpecialFolder.UserProfile), ".fonts"),
            .. shared.Split(':', StringSplitOptions.RemoveEmptyEntries).Select(x => Path.Combine(x, "fonts"))];

        static string find(Environment.SpecialFolder folder) => Environment.GetFolderPath(folder, Environment.SpecialFolderOption.DoNotVerify);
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
