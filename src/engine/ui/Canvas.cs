using System.Numerics;

namespace Velmora.Engine;

/// <summary>
/// The ground of interface elements. It lies in the same world as everything else; the
/// outermost one fills its camera, inner ones only bring an order of their own.
/// </summary>
public sealed class Canvas : DrawScope, ILayoutRoot
{
    private const int _overlayOrder = 1_000_000;

    private CanvasMode _mode;
    private Camera? _renderCamera;
    private Vector2 _referenceSize = new(1440, 1080);
    private float _match = 1;
    private bool _hasOwnOrder;
    private SortingLayer _sortingLayer = SortingLayer.UI;
    private int _sortingOrder;

    /// <summary>Where it stands. Only the outermost canvas of a tree decides.</summary>
    [Field] public CanvasMode mode { get => _mode; set => set(ref _mode, value); }

    /// <summary>The camera that it fills; null takes the main one.</summary>
    [Field] public Camera? renderCamera { get => _renderCamera; set => set(ref _renderCamera, value); }

    /// <summary>The size for which screens are made.</summary>
    [Field] public Vector2 referenceSize { get => _referenceSize; set => set(ref _referenceSize, value); }

    /// <summary>Which side of the reference size is kept when the window has another shape: 0 the width, 1 the height.</summary>
    [Field] public float match { get => _match; set => set(ref _match, value); }

    /// <summary>Whether an inner canvas uses its own layer and order instead of those around it.</summary>
    [Field] public bool hasOwnOrder { get => _hasOwnOrder; set => _hasOwnOrder = value; }

    /// <summary>The sorting layer of everything on it.</summary>
    [Field] public SortingLayer sortingLayer { get => _sortingLayer; set => _sortingLayer = value; }

    /// <summary>The order within the layer.</summary>
    [Field] public int sortingOrder { get => _sortingOrder; set => _sortingOrder = value; }

    /// <summary>Whether no other canvas lies around it.</summary>
    public bool isOutermost => transform.parent?.sceneObject.getInParent<Canvas>() == null;

    /// <summary>The canvas around all of this tree; itself when it is the outermost.</summary>
    public Canvas outermost
    {
        get
        {
            var found = this;
            while (found.transform.parent?.sceneObject.getInParent<Canvas>() is { } above)
                found = above;
            return found;
        }
    }

    /// <summary>The camera that shows it: its own, else the main one; null when there is none.</summary>
    public Camera? camera => outermost._renderCamera is { isDestroyed: false } own ? own : Camera.main;

    /// <summary>How many pixels of the screen one unit of the canvas takes.</summary>
    public float scaleFactor
    {
        get
        {
            var first = outermost;
            if (first.camera is not { } seen)
                return 1;
            return first._mode == CanvasMode.World
                ? first.transform.worldScale.Y * seen.pixelRect.height / (seen.orthographicSize * 2)
                : first.scaleFor(seen.pixelRect.size);
        }
    }

    /// <summary>What it covers of the screen, in pixels from the lower left; empty without a camera.</summary>
    public Rect pixelRect => camera is not { } seen ? default : _mode == CanvasMode.World ? seen.toScreen(transform) : seen.pixelRect;

    /// <inheritdoc/>
    protected internal override void enter(ref DrawContext context)
    {
        if (!isOutermost)
        {
            if (_hasOwnOrder)
                context.standAlone(_sortingLayer, _sortingOrder);
            return;
        }
        context.sortingLayer = _sortingLayer;
        context.sortingOrder = _mode == CanvasMode.Overlay ? _sortingOrder + _overlayOrder : _sortingOrder;
    }

    /// <inheritdoc/>
    protected internal override void onEnabled()
    {
        PointerRouter.start();
        World.current.layout.add(this);
    }

    /// <inheritdoc/>
    protected internal override void onDisabled() => World.current.layout.remove(this);

    void ILayoutRoot.follow()
    {
        if (_mode == CanvasMode.World || !isOutermost || camera is not { } seen)
            return;
        var pixels = seen.pixelRect.size;
        var size = pixels / scaleFor(pixels);
        var seenWorld = seen.worldRect;
        var scale = seenWorld.height / size.Y;
        var place = new Vector3(seenWorld.center, transform.localPosition.Z);
        transform.isRect = true;
        transform.anchorMin = transform.anchorMax = transform.pivot = new Vector2(0.5f, 0.5f);
        transform.sizeDelta = size;
        if (transform.localScale != new Vector3(scale))
            transform.localScale = new Vector3(scale);
        if (transform.position != place)
            transform.position = place;
    }

    private float scaleFor(Vector2 pixels)
    {
        var byWidth = MathF.Log2(Math.Max(pixels.X, 1) / _referenceSize.X);
        var byHeight = MathF.Log2(Math.Max(pixels.Y, 1) / _referenceSize.Y);
        return MathF.Pow(2, byWidth + (byHeight - byWidth) * _match);
    }

    private void set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        World.current.layout.rootsMoved();
    }
}
