using System.Text;

namespace Velmora.Engine;

/// <summary>The fonts and text styles of one running game.</summary>
internal sealed class Fonts : IDisposable
{
    private static readonly Shared<Fonts> _current = new(static () => new Fonts());

    private readonly Dictionary<string, Font?> _fonts = [];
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
                font = new Font(name, file);
        }
        catch (Exception e) when (e is IOException or InvalidDataException)
        {
            Log.error($"The font {name} can't be read: {e.Message}");
        }
        return _fonts[name] = font;
    }

    /// <summary>How often a letter was asked for whose font is still being sought.</summary>
    internal int misses { get; private set; }

    /// <summary>The first of the wanted font, the fallbacks and the system's fonts that has a letter;
    /// when none has, the wanted one, which shows a box, and a line in the log.
    /// The system's are looked through on a worker; until then the answer is null.</summary>
    internal Font? find(Font wanted, int codePoint)
    {
        if (wanted.has(codePoint))
            return wanted;
        foreach (var name in styles.fallbacks)
            if (load(name) is { } other && other.has(codePoint))
                return other;
        var letter = Rune.IsValid(codePoint) ? new Rune(codePoint) : Rune.ReplacementChar;
        if (_foreign.TryGetValue(letter, out var foreign))
            return foreign ?? wanted;
        misses++;
        _sought.Add(letter);
        if (!_isSeeking)
            seek(wanted).forget();
        return null;
    }

    /// <summary>Calls once when fonts have been found for letters that were missed.</summary>
    internal void whenFound(Action action) => _onArrival += action;

    private async Task seek(Font wanted)
    {
        _isSeeking = true;
        try
        {
            var like = styles.fallbacks.Select(load).FirstOrDefault(x => x != null) ?? wanted;
            while (_sought.Count > 0)
            {
                var letters = _sought.ToArray();
                var found = await World.current.loop.onWorker(() => SystemFonts.find(letters, like));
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
        foreach (var font in _foreign.Values.Distinct())
            font?.Dispose();
        _isGone = true;
        buffer.Dispose();
    }
}
