/*
 * Turns laid out letters into runs of one font and look, and paints these runs in layers. collect
 * must come first, since the drawing methods see only what it has gathered; places become pixels
 * at that moment, so a later moveTo does not shift runs already taken. Runs stay until clear or
 * Dispose, which lets rims and faces be drawn separately, and the faces have to follow the rims
 * they partly cover.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Velmora.Engine;

/// <summary>Draws laid out letters: the shadow of all, then the rims of all, then the letters, so that no rim covers a neighbour.</summary>
internal sealed class TextBrush : IDisposable
{
    /// <summary>
    /// Either glyphs in blob or, where that is null, an underline in bar. All measures are pixels;
    /// top and foot are heights on the canvas between which the colour may blend.
    /// </summary>
    private readonly record struct Run(SKTextBlob? blob, SKRect bar, float size, Color color, float top, float foot, bool isColored);

    // Skia has the system draw plain letters, and Wine puts each of them on whole pixels. Those with a rim it draws itself, and this
    // one is too thin to be seen.
    private static readonly float _thinnest = OperatingSystem.IsWindows() ? 0.01f : 0;

    private readonly SKCanvas _canvas;
    private readonly TextLayout _layout;
    private readonly TextStyle _style;
    private readonly Color _color;
    /// <summary>
    /// Pixels for each unit of the layout.
    /// </summary>
    private readonly float _sharpness;
    private Vector2 _origin;
    private readonly SKPaint _paint = new() { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round };
    private readonly List<Run> _runs = [];
    /// <summary>
    /// Filled anew for each run; the glyph and the point at the same index belong together.
    /// </summary>
    private readonly List<ushort> _glyphs = [];
    private readonly List<SKPoint> _points = [];

    internal TextBrush(SKCanvas canvas, TextLayout layout, TextStyle style, Color color, float sharpness, Vector2 upperLeft)
    {
        _canvas = canvas;
        _layout = layout;
        _style = style;
        _color = color;
        _sharpness = sharpness;
        _origin = upperLeft;
    }

    /// <summary>Sets which point of the label lies in the upper left corner, for letters taken from now on.</summary>
    internal void moveTo(Vector2 upperLeft) => _origin = upperLeft;

    internal void drawAll()
    {
        foreach (var line in _layout.lines)
            collect(line.start, line.end);
        drawRims();
        drawFaces();
    }

    internal void drawRims()
    {
        // The shadow is given in parts of the text size with y upwards, while the canvas counts
        // downwards. A shadow of (0.1, -0.1) at size 40 lies 4 pixels to the right and 4 down. It
        // is drawn with the rim, so it is as wide as the rimmed letter.
        if (_style.shadowColor.a > 0)
            foreach (var run in _runs)
                draw(run, _style.shadowColor, true, _style.shadow * new Vector2(1, -1) * run.size);
        if (_style.outline > 0)
            foreach (var run in _runs)
                draw(run, _style.outlineColor, true, default);
    }

    internal void drawFaces()
    {
        foreach (var run in _runs)
            draw(run, run.color, false, default);
    }

    /// <summary>Takes letters that stand in one line.</summary>
    internal void collect(int start, int end)
    {
        var letters = _layout.letters;
        var spans = CollectionsMarshal.AsSpan(_layout.source.spans);
        while (start < end)
        {
            ref var first = ref letters[start];
            var next = start + 1;
            // A blob is built with a single font, and a span has a single look, so a change of
            // either ends the run.
            while (next < end && letters[next].span == first.span && letters[next].font == first.font)
                next++;
            // Icons have no glyph to draw here, and no underline either.
            if (spans[first.span].icon == null)
                collectRun(letters[start..next], spans[first.span]);
            start = next;
        }
    }

    internal void clear()
    {
        // Each blob holds native memory and belongs to its run, so it must be released before the
        // list forgets it.
        foreach (var run in _runs)
            run.blob?.Dispose();
        _runs.Clear();
    }

    public void Dispose()
    {
        clear();
        _paint.Dispose();
    }

    private void collectRun(ReadOnlySpan<ShapedLetter> letters, in TextSpan span)
    {
        _glyphs.Clear();
        _points.Clear();
        foreach (ref readonly var letter in letters)
        {
            if (!letter.isVisible)
                continue;
            _glyphs.Add(letter.glyph);
            _points.Add(toPixels(letter.place));
        }
        var size = letters[0].size * _layout.scale * _sharpness;
        // Taking the offset away gives the baseline itself, so a first glyph that is shifted from
        // it moves neither the underline nor the blend.
        var foot = toPixels(letters[0].place - letters[0].offset * _layout.scale).Y;
        var run = new Run(null, default, size, span.color ?? _color, foot - letters[0].font.capHeight * size, foot,
            letters[0].font.isColored);
        // This comes before the test for glyphs, so underlined blanks get their bar even where
        // nothing else is drawn.
        if (span.isUnderlined)
            _runs.Add(run with { bar = underline(letters, foot, size) });
        if (_glyphs.Count == 0)
            return;
        // Letters are thickened artificially only if the style has no bold font. The negative skew
        // leans them to the right.
        using var font = new SKFont(letters[0].font.typeface, size)
        {
            Subpixel = true,
            Edging = SKFontEdging.Antialias,
            Hinting = SKFontHinting.None,
            Embolden = span.isBold && _style.boldFont == null,
            SkewX = span.isItalic ? -0.2f : 0,
        };
        using var builder = new SKTextBlobBuilder();
        builder.AddPositionedRun(CollectionsMarshal.AsSpan(_glyphs), font, CollectionsMarshal.AsSpan(_points));
        _runs.Add(run with { blob = builder.Build() });
    }

    private SKRect underline(ReadOnlySpan<ShapedLetter> letters, float foot, float size)
    {
        // The first letter need not be the leftmost, as text may run from right to left, so both
        // ends are searched. Blanks count, too. At size 40 the bar lies from 4 to 6.8 pixels below
        // the baseline.
        float left = float.MaxValue, right = float.MinValue;
        foreach (ref readonly var letter in letters)
        {
            left = Math.Min(left, toPixels(letter.place).X);
            right = Math.Max(right, toPixels(letter.place + new Vector2(letter.advance * _layout.scale, 0)).X);
        }
        return new SKRect(left, foot + size * 0.1f, right, foot + size * 0.17f);
    }

    private void draw(in Run run, Color color, bool hasRim, Vector2 shift)
    {
        // Emoji are pictures of their own colours, which nothing surrounds.
        var isPicture = run.isColored && run.blob != null;
        if (isPicture && hasRim)
            return;
        // A stroke lies half inside the outline, hence the doubling: an outline of 0.1 at size 40
        // makes a stroke of 8 pixels, 4 of them outside. Skia would draw a stroke of width 0 as a
        // hairline, so that case has to be a plain fill.
        _paint.StrokeWidth = hasRim ? _style.outline * 2 * run.size : isPicture ? 0 : _thinnest;
        _paint.Style = _paint.StrokeWidth > 0 ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill;
        // White keeps the picture's own colours, and the alpha lets it fade with the text.
        _paint.Color = toSkia(isPicture ? Color.white.withAlpha(color.a) : color);
        // Only faces in the colour of the whole text blend, so letters coloured otherwise by a tag
        // stay even. Clamp goes on with the end colours, which gives an underline, lying below
        // foot, the lower one.
        using var blend = isPicture || hasRim || _style.lowerColor is not { } lower || color != _color ? null
            : SKShader.CreateLinearGradient(new SKPoint(0, run.top), new SKPoint(0, run.foot), [toSkia(color), toSkia(lower)],
                SKShaderTileMode.Clamp);
        _paint.Shader = blend;
        if (run.blob != null)
            _canvas.DrawText(run.blob, shift.X, shift.Y, _paint);
        else
            _canvas.DrawRect(new SKRect(run.bar.Left + shift.X, run.bar.Top + shift.Y, run.bar.Right + shift.X, run.bar.Bottom + shift.Y),
                _paint);
        // The paint outlives this call, but the shader is disposed at its end.
        _paint.Shader = null;
    }

    /// <summary>
    /// The layout counts upwards and the canvas downwards. With the origin at (10, 50) and a
    /// sharpness of 2, the place (15, 40) becomes (10, 20).
    /// </summary>
    private SKPoint toPixels(Vector2 place) => new((place.X - _origin.X) * _sharpness, (_origin.Y - place.Y) * _sharpness);

    private static SKColor toSkia(Color color) =>
        new(Color.toByte(color.r), Color.toByte(color.g), Color.toByte(color.b), Color.toByte(color.a));
}
