using SkiaSharp;

namespace Velmora.Engine;

/// <summary>
/// All that one drawing consists of, in order. Nothing comes onto the screen in another way, so whoever compares two lists knows
/// what looks different.
/// </summary>
internal sealed class DrawList
{
    private readonly List<(DrawStep step, int firstQuad)> _steps = [];
    private SKPoint[] _places = new SKPoint[4096];
    private SKPoint[] _texturePoints = new SKPoint[4096];
    private uint[] _colors = new uint[4096];
    private int[] _looks = new int[1024];

    internal int quads { get; private set; }

    internal int steps => _steps.Count;

    /// <summary>The versions of all materials as one number.</summary>
    internal int materials { get; private set; }

    /// <summary>Whether the last step takes more quads.</summary>
    internal bool isOpen => _steps.Count > 0 && _steps[^1].step.kind == DrawStepKind.Quads;

    /// <summary>The corners of all quads in pixels, four each.</summary>
    internal Span<SKPoint> places => _places.AsSpan(0, quads * 4);

    /// <summary>Where the corners lie on the page.</summary>
    internal Span<SKPoint> texturePoints => _texturePoints.AsSpan(0, quads * 4);

    /// <summary>The tints of the corners.</summary>
    internal Span<uint> colors => _colors.AsSpan(0, quads * 4);

    /// <summary>For each quad which pixels lie at its place on the page: see <see cref="PageSlot.look"/>.</summary>
    internal Span<int> looks => _looks.AsSpan(0, quads);

    internal void clear()
    {
        _steps.Clear();
        quads = materials = 0;
    }

    /// <summary>Adds a step; the quads that come next are its own.</summary>
    internal void add(in DrawStep step)
    {
        _steps.Add((step, quads));
        if (step.material != null)
            materials = HashCode.Combine(materials, step.materialVersion);
    }

    /// <summary>Makes room for a quad and answers its number.</summary>
    internal int addQuad()
    {
        if (quads == _looks.Length)
        {
            Array.Resize(ref _places, quads * 8);
            Array.Resize(ref _texturePoints, quads * 8);
            Array.Resize(ref _colors, quads * 8);
            Array.Resize(ref _looks, quads * 2);
        }
        return quads++;
    }

    internal DrawStep stepAt(int index, out Range itsQuads)
    {
        var (step, first) = _steps[index];
        itsQuads = first..(index + 1 < _steps.Count ? _steps[index + 1].firstQuad : quads);
        return step;
    }
}
