using System.Numerics;

namespace Velmora.Engine;

/// <summary>What is known of a picture without reading a pixel of it.</summary>
public sealed record PictureInfo
{
    /// <summary>Of all pictures that say nothing else; a canvas counts in these pixels too.</summary>
    public const float usualPixelsPerUnit = 108;

    /// <summary>The resource path, without extension.</summary>
    public required string path { get; init; }

    /// <summary>The last part of the path: the picture's name within its atlas.</summary>
    public string name => path[(path.LastIndexOf('/') + 1)..];

    /// <summary>The folder it lies in, which is also its atlas.</summary>
    public string folder => path[..Math.Max(path.LastIndexOf('/'), 0)];

    /// <summary>Width in pixels at scale 1.</summary>
    public required int width { get; init; }

    /// <summary>Height in pixels at scale 1.</summary>
    public required int height { get; init; }

    /// <summary>How many pixels at scale 1 are one world unit.</summary>
    public float pixelsPerUnit { get; init; } = usualPixelsPerUnit;

    /// <summary>Width and height in world units.</summary>
    public Vector2 size => new Vector2(width, height) / pixelsPerUnit;

    /// <summary>The point that lies on the object's position: 0 to 1 from the lower left corner.</summary>
    public Vector2 pivot { get; init; } = new(0.5f, 0.5f);

    /// <summary>Where the picture may be stretched: what lies between these cuts; empty for a picture that stretches as a whole.</summary>
    public Insets slice { get; init; }

    /// <summary>The fully transparent margins, which need no place on a texture page.</summary>
    public Insets margins { get; init; }

    /// <summary>Whether its edge pixels go on beyond it, so that neighbours meet without a hairline.</summary>
    public bool repeatsEdge { get; init; }

    /// <summary>Where a piece of a continuous layer lies from the middle of its cell, in cells, y up.</summary>
    public Vector2 offset { get; init; }

    /// <summary>Joints where other parts are fixed: 0 to 1 from the lower left corner.</summary>
    public IReadOnlyList<Vector2> anchors { get; init; } = [];

    /// <summary>Where it can be touched; null for a picture that is solid all over.</summary>
    public HitMask? hitMask { get; init; }

    /// <summary>Whatever else its source says of it, such as a character's "mood".</summary>
    public IReadOnlyDictionary<string, string> notes { get; init; } = noNotes;

    internal static readonly IReadOnlyDictionary<string, string> noNotes = new Dictionary<string, string>();

    internal bool isIn(string folder) => path.LastIndexOf('/') == folder.Length && path.StartsWith(folder, StringComparison.Ordinal);

    /// <inheritdoc/>
    public override string ToString() => $"{path} ({width} x {height})";
}
