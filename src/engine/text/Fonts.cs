namespace Velmora.Engine;

/// <summary>The fonts and text styles of one running game.</summary>
internal sealed class Fonts : IDisposable
{
    private static readonly Shared<Fonts> _current = new(static () => new Fonts());

    private readonly Dictionary<string, Font?> _fonts = [];
    private readonly HashSet<int> _missing = [];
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

    /// <summary>The first of the wanted font and the fallbacks that has a letter; when none has, the wanted one, which shows a box, and a line in the log.</summary>
    internal Font find(Font wanted, int codePoint)
    {
        if (wanted.has(codePoint))
            return wanted;
        foreach (var name in styles.fallbacks)
            if (load(name) is { } other && other.has(codePoint))
                return other;
        if (_missing.Add(codePoint))
            Log.warning($"No font has the letter U+{codePoint:X4}");
        return wanted;
    }

    public void Dispose()
    {
        foreach (var font in _fonts.Values)
            font?.Dispose();
        buffer.Dispose();
    }
}
