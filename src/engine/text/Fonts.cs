using System.Text;

namespace Velmora.Engine;

/// <summary>The fonts and text styles of one running game.</summary>
internal sealed class Fonts : IDisposable
{
    private static readonly Shared<Fonts> _current = new(static () => new Fonts());

    private readonly Dictionary<string, Font?> _fonts = [];
    private readonly SystemFonts _system = new();
    private readonly Dictionary<Rune, Font?> _foreign = [];
    private readonly HashSet<Rune> _sought = [];
    private Action? _onArrival;
    private bool _isSeeking;
    private bool _isGone;
    private TextStyles? _styles;

    internal static Fonts current => _current.value;

    internal HarfBuzzSharp.Buffer buffer { get; } = new();

    internal TextStyles styles => _styles ??= TextStyles.load();

    /// <summary>The font of that file name, or null.</summary>
    internal Font? load(string name)
    {
        if (_fonts.TryGetValue(name, out var font))
            return font;
        try
        {
            var folder = Path.Combine(AssetFolder.find().assets, "Fonts");
            var file = new[] { ".ttf", ".otf" }.Select(x => Path.Combine(folder, name + x)).FirstOrDefault(File.Exists);
            if (file == null)
                Log.error($"There is no font {name} in {folder}");
            else
                font = new Font(name, File.ReadAllBytes(file));
        }
        catch (Exception e) when (e is IOException or InvalidDataException)
        {
            Log.error($"The font {name} can't be read: {e.Message}");
        }
        return _fonts[name] = font;
    }

    /// <summary>How often a letter was asked for whose font is still being sought.</summary>
    internal int misses { get; private set; }

    /// <summary>The first of the wanted font and the fallbacks that has all these letters, or null.</summary>
    internal Font? findOwn(Font wanted, ReadOnlySpan<char> letters)
    {
        if (wanted.has(letters))
            return wanted;
        foreach (var name in styles.fallbacks)
            if (load(name) is { } other && other.has(letters))
                return other;
        return null;
    }

    /// <summary>
    /// Whether it is known which of the system's fonts have the letters of a word. They are looked through on a worker.
    /// </summary>
    internal bool isForeignKnown(ReadOnlySpan<char> word)
    {
        var isKnown = true;
        foreach (var letter in word.EnumerateRunes())
            if (!TextShaper.isJoiner(letter.Value) && !_foreign.ContainsKey(letter))
            {
                _sought.Add(letter);
                isKnown = false;
            }
        if (isKnown)
            return true;
        misses++;
        if (!_isSeeking)
            seek().forget();
        return false;
    }

    /// <summary>One font of the system that has all letters of a word, or null.</summary>
    internal Font? findForeign(ReadOnlySpan<char> word)
    {
        foreach (var letter in word.EnumerateRunes())
            if (foreignOf(letter) is { } font && font.has(word))
                return font;
        return null;
    }

    /// <summary>The font of the system for a single letter, or null.</summary>
    internal Font? foreignOf(Rune letter) => _foreign.GetValueOrDefault(letter);

    /// <summary>Calls once when fonts have been found for letters that were missed.</summary>
    internal void whenFound(Action action) => _onArrival += action;

    private async Task seek()
    {
        _isSeeking = true;
        try
        {
            while (_sought.Count > 0 && styles.fallbacks.Select(load).FirstOrDefault(static x => x != null) is { } like)
            {
                var letters = _sought.ToArray();
                var found = await World.current.loop.onWorker(() => _system.find(letters, like));
                if (_isGone)
                    return;
                foreach (var letter in letters)
                    if (!found.ContainsKey(letter))
                        Log.warning($"No font has the letter U+{letter.Value:X4}");
                foreach (var letter in letters)
                    _foreign[letter] = found.GetValueOrDefault(letter);
                _sought.ExceptWith(letters);
                var waiting = _onArrival;
                _onArrival = null;
                waiting?.Invoke();
            }
        }
        finally
        {
            _isSeeking = false;
        }
    }

    public void Dispose()
    {
        foreach (var font in _fonts.Values)
            font?.Dispose();
        _system.Dispose();
        _isGone = true;
        buffer.Dispose();
    }
}
