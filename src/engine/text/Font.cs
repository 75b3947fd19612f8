using HarfBuzzSharp;
using SkiaSharp;

namespace Velmora.Engine;

/// <summary>A typeface of the game, ready to be shaped and drawn.</summary>
internal sealed class Font : IDisposable
{
    private const int _unitsPerEm = 1 << 16;
    [Memo] private static readonly Feature[] _features = [new(Tag.Parse("liga"), 0), new(Tag.Parse("clig"), 0)];

    private readonly Blob _blob;
    private readonly Face _face;
    private readonly HarfBuzzSharp.Font _shaper;
    private readonly SKFont _measure;

    internal Font(string name, string file)
    {
        this.name = name;
        typeface = SKTypeface.FromFile(file) ?? throw new InvalidDataException($"{file} is no font");
        _blob = Blob.FromFile(file);
        _face = new Face(_blob, 0);
        _shaper = new HarfBuzzSharp.Font(_face);
        _shaper.SetScale(_unitsPerEm, _unitsPerEm);
        _shaper.SetFunctionsOpenType();
        _measure = new SKFont(typeface, 1000);
        var metrics = _measure.Metrics;
        ascent = -metrics.Ascent / 1000;
        descent = metrics.Descent / 1000;
        gap = metrics.Leading / 1000;
        capHeight = metrics.CapHeight / 1000;
    }

    internal string name { get; }

    internal SKTypeface typeface { get; }

    /// <summary>From the baseline up to the highest letters, for a text size of 1.</summary>
    internal float ascent { get; }

    /// <summary>From the baseline down to the lowest letters, for a text size of 1.</summary>
    internal float descent { get; }

    /// <summary>Free space between two lines, for a text size of 1.</summary>
    internal float gap { get; }

    /// <summary>The height of capitals, for a text size of 1.</summary>
    internal float capHeight { get; }

    internal bool has(int codePoint) => _measure.GetGlyph(codePoint) != 0;

    /// <summary>Turns letters into glyphs. Letters stay single, so that each can be moved and counted.</summary>
    internal void shape(HarfBuzzSharp.Buffer buffer) => _shaper.Shape(buffer, _features);

    /// <summary>A length that came out of shaping, for a text size.</summary>
    internal static float toSize(int units, float size) => units * (size / _unitsPerEm);

    public void Dispose()
    {
        _measure.Dispose();
        _shaper.Dispose();
        _face.Dispose();
        _blob.Dispose();
        typeface.Dispose();
    }
}
