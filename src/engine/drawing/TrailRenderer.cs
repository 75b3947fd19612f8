using System.Numerics;
using System.Runtime.InteropServices;

namespace Velmora.Engine;

/// <summary>A band that follows a moving object and fades behind it.</summary>
public sealed class TrailRenderer : Drawable
{
    private readonly List<(Vector2 place, double time)> _path = [];
    private readonly List<Ribbon.Point> _band = [];
    private Vector2 _screenSize;

    /// <summary>Seconds after which the band is gone.</summary>
    [Field] public float time { get; set; } = 0.5f;

    /// <summary>Width at the object.</summary>
    [Field] public float startWidth { get; set; } = 0.4f;

    /// <summary>Width at the far end.</summary>
    [Field] public float endWidth { get; set; }

    /// <summary>Tint at the object.</summary>
    [Field] public Color startColor { get; set; } = Color.white;

    /// <summary>Tint at the far end.</summary>
    [Field] public Color endColor { get; set; } = Color.clear;

    /// <summary>The picture, stretched from the object to the far end; none draws plain colour.</summary>
    [Field] public Sprite? sprite { get; set; }

    /// <summary>How it meets what is drawn already.</summary>
    [Field] public BlendMode blendMode { get; set; }

    /// <summary>Whether the band grows; what is there fades all the same.</summary>
    [Field] public bool emitting { get; set; } = true;

    /// <summary>Takes away the band, as after a jump to another place.</summary>
    public void clear() => _path.Clear();

    internal override IEnumerable<Sprite?> pictures => [sprite];

    /// <inheritdoc/>
    public override Rect localBounds => default;

    /// <inheritdoc/>
    public override Rect worldBounds
    {
        get
        {
            if (_path.Count == 0)
                return default;
            Vector2 min = _path[0].place, max = min, margin = new(Math.Max(startWidth, endWidth));
            foreach (var (place, _) in _path)
            {
                min = Vector2.Min(min, place);
                max = Vector2.Max(max, place);
            }
            return Rect.fromCorners(min - margin, max + margin);
        }
    }

    /// <inheritdoc/>
    protected internal override void onDisabled() => clear();

    /// <inheritdoc/>
    protected internal override void onAfterFrame()
    {
        // In a window of another shape all things have jumped to other places.
        if (_screenSize != Screen.size)
        {
            _screenSize = Screen.size;
            clear();
        }
        var now = World.current.clock.time;
        var gone = 0;
        while (gone < _path.Count && now - _path[gone].time > time)
            gone++;
        _path.RemoveRange(0, gone);
        if (!emitting)
            return;
        var place = new Vector2(transform.position.X, transform.position.Y);
        if (_path.Count == 0 || Vector2.DistanceSquared(_path[^1].place, place) > 0.0004f)
            _path.Add((place, now));
    }

    /// <inheritdoc/>
    protected internal override void draw(Painter painter)
    {
        if (_path.Count < 2)
            return;
        painter.matrix = painter.worldMatrix;
        if (material == null)
            painter.blendMode = blendMode;
        var now = World.current.clock.time;
        var scale = transform.worldScale.Y;
        _band.Clear();
        for (var i = _path.Count - 1; i >= 0; i--)
        {
            var age = Math.Clamp((float)(now - _path[i].time) / time, 0, 1);
            _band.Add(new Ribbon.Point(_path[i].place, float.Lerp(startWidth, endWidth, age) * scale / 2,
                Color.lerp(startColor, endColor, age) * color, age * 0.999f));
        }
        Ribbon.draw(painter, sprite, CollectionsMarshal.AsSpan(_band));
    }
}
