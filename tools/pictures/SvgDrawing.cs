using System.Globalization;
using System.Numerics;
using System.Xml;
using SkiaSharp;
using Svg.Skia;
using Velmora.Engine;

namespace Velmora.Pictures;

/// <summary>One SVG file, drawn at scale 1 and 2.</summary>
internal sealed class SvgDrawing : IDisposable
{
    /// <summary>Part of every key in the cache: raise the number when the same source gives another picture or description.</summary>
    internal static readonly string version = $"2 {PictureIndexFormat.version} {typeof(SKSvg).Assembly.GetName().Version}";

    private const string notePrefix = "data-";

    /// <summary>Little more than the fastest: unfiltered rows of flat colours pack well and are read fastest.</summary>
    private static readonly SKPngEncoderOptions packing = new(SKPngEncoderFilterFlags.None, 4);

    /// <summary>
    /// For large pictures at twice their size: a third of the bytes, and nobody sees what
    /// they lose. Readers tell the kind of a picture from its content.
    /// </summary>
    private static readonly SKWebpEncoderOptions tightPacking = new(SKWebpEncoderCompression.Lossy, 95);

    private const int largeArea = 1024 * 512;

    private readonly Dictionary<string, string> _attributes;
    private readonly SKBitmap[] _bitmaps;

    internal SvgDrawing(byte[] source)
    {
        _attributes = readAttributes(source);
        using var svg = new SKSvg();
        var picture = svg.Load(new MemoryStream(source)) ?? throw new InvalidDataException("there is nothing in it");
        if (picture.CullRect.Width < 1 || picture.CullRect.Height < 1)
            throw new InvalidDataException("it has no size");
        _bitmaps = [.. PictureCache.scales.Select(x => draw(picture, x))];
    }

    public void Dispose()
    {
        foreach (var bitmap in _bitmaps)
            bitmap.Dispose();
    }

    internal byte[] encode(int scale)
    {
        using var pixels = _bitmaps[scale - 1].PeekPixels();
        using var data = (scale > 1 && pixels.Width * pixels.Height > largeArea ? pixels.Encode(tightPacking) : pixels.Encode(packing))
            ?? throw new InvalidDataException("its pixels can't be stored");
        return data.ToArray();
    }

    /// <summary>All that the source says and the pixels show; its place among the assets is not known here.</summary>
    internal PictureInfo describe()
    {
        var slice = numbers("slice", 4);
        var offset = numbers("at", 2);
        var pivot = numbers("pivot", 2);
        return new PictureInfo
        {
            path = "",
            width = _bitmaps[0].Width,
            height = _bitmaps[0].Height,
            pivot = pivot.Length == 0 ? new Vector2(0.5f) : new Vector2(pivot[0], 1 - pivot[1]),
            slice = slice.Length == 0 ? default : new Insets((int)slice[0], (int)slice[1], (int)slice[2], (int)slice[3]),
            offset = offset.Length == 0 ? default : new Vector2(offset[0], offset[1]),
            anchors = [.. numbers("anchor").Chunk(2).Select(x => new Vector2(x[0], 1 - x[1]))],
            repeatsEdge = _attributes.GetValueOrDefault("edge") == "repeat",
            margins = Coverage.margins(_bitmaps[0], _bitmaps[1]),
            hitMask = Coverage.hitMask(_bitmaps[0]),
            notes = _attributes.Where(x => x.Key is not ("pivot" or "slice" or "at" or "anchor" or "edge")).ToDictionary(),
        };
    }

    private static Dictionary<string, string> readAttributes(byte[] source)
    {
        var attributes = new Dictionary<string, string>();
        using var reader = XmlReader.Create(new MemoryStream(source), new XmlReaderSettings { DtdProcessing = DtdProcessing.Ignore });
        reader.MoveToContent();
        while (reader.MoveToNextAttribute())
            if (reader.Name.StartsWith(notePrefix, StringComparison.Ordinal))
                attributes.Add(reader.Name[notePrefix.Length..], reader.Value);
        return attributes;
    }

    private static SKBitmap draw(SKPicture picture, int scale)
    {
        var area = picture.CullRect;
        var bitmap = new SKBitmap((int)MathF.Ceiling(area.Width) * scale, (int)MathF.Ceiling(area.Height) * scale);
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(SKColors.Transparent);
        canvas.Scale(scale);
        canvas.Translate(-area.Left, -area.Top);
        canvas.DrawPicture(picture);
        return bitmap;
    }

    private float[] numbers(string attribute, int? count = null)
    {
        if (!_attributes.TryGetValue(attribute, out var text))
            return [];
        var words = text.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries);
        var values = new float[words.Length];
        for (var i = 0; i < words.Length; i++)
            if (!float.TryParse(words[i], NumberStyles.Float, CultureInfo.InvariantCulture, out values[i]))
                throw new InvalidDataException($"{notePrefix}{attribute} says \"{words[i]}\" where a number belongs");
        if (count != null ? values.Length != count : values.Length % 2 != 0)
            throw new InvalidDataException(
                $"{notePrefix}{attribute} needs {(count != null ? $"{count} numbers" : "pairs of numbers")}, not \"{text}\"");
        return values;
    }
}
