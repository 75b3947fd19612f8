using System.Numerics;

namespace Velmora.Engine;

/// <summary>
/// Text in the rectangle of an interface element. It is drawn once into pixels and from then on costs as much as a picture.
/// </summary>
public sealed class Label : Graphic
{
    private readonly TextLayout _layout = new();
    private readonly TextPicture _picture = new();
    private readonly TextTiles _tiles = new();
    private string _text = "";
    private string _style = "body";
    private float _size;
    private Color? _faceColor;
    private Alignment _alignment = Alignment.Center;
    private bool _wraps = true;
    private float _smallest = 0.5f;
    private TextOverflow _overflow;
    private bool _isPlain;
    private Rect _space;
    private float _sharpness;
    private Vector2 _wish;
    private float _wishWidth;
    private bool _isShaped;
    private bool _hasTiles;
    private bool _hasEffects;
    private bool _hasChanged = true;
    private Vector2 _lastPlace;

    /// <summary>The text, with tags unless it is plain.</summary>
    [Field] public string text { get => _text; set => change(ref _text, value ?? ""); }

    /// <summary>The name of its look.</summary>
    [Field] public string style { get => _style; set => change(ref _style, value); }

    /// <summary>The text size; 0 takes that of the style.</summary>
    [Field] public float size { get => _size; set => change(ref _size, value); }

    /// <summary>
    /// The colour of the letters; null takes that of the style. Unlike <see cref="Drawable.color"/> it doesn't tint the rim.
    /// </summary>
    [Field] public Color? faceColor { get => _faceColor; set => change(ref _faceColor, value); }

    /// <summary>Where the text stands in the rectangle.</summary>
    [Field] public Alignment alignment { get => _alignment; set => change(ref _alignment, value); }

    /// <summary>Whether long lines are broken, where the style allows it.</summary>
    [Field] public bool wraps { get => _wraps; set => change(ref _wraps, value); }

    /// <summary>How far the text may shrink to fit, as a part of its size; 1 keeps the size.</summary>
    [Field] public float smallest { get => _smallest; set => change(ref _smallest, value); }

    /// <summary>What becomes of text that has no room all the same.</summary>
    [Field] public TextOverflow overflow { get => _overflow; set => change(ref _overflow, value); }

    /// <summary>Whether tags are shown as written: for everything that other players wrote.</summary>
    [Field] public bool isPlain { get => _isPlain; set => change(ref _isPlain, value); }

    /// <summary>How many letters are drawn, from the first one on.</summary>
    public int visibleCharacterLimit { get; set; } = int.MaxValue;

    /// <summary>Set whenever text or look have changed; whoever bends the letters clears it.</summary>
    public bool hasChanged
    {
        get
        {
            arrange();
            return _hasChanged;
        }
        set => _hasChanged = value;
    }

    /// <summary>The number of letters, blanks included and tags not.</summary>
    public int characterCount => characters.Length;

    /// <summary>
    /// The letters as they were laid out. After writing to quads or tints call
    /// <see cref="showCharacters"/>; a new text or size starts afresh.
    /// </summary>
    public Span<TextCharacter> characters
    {
        get
        {
            takeTiles();
            return _tiles.characters;
        }
    }

    /// <summary>The width and height of the text as it is drawn.</summary>
    public Vector2 renderedSize => textBounds.size;

    /// <summary>What the text covers, in own coordinates.</summary>
    public Rect textBounds
    {
        get
        {
            arrange();
            return _layout.bounds;
        }
    }

    /// <inheritdoc/>
    public override Vector2 nativeSize => wishFor(float.PositiveInfinity);

    /// <summary>The height that the text needs at a width.</summary>
    public float heightFor(float width) => wishFor(_wraps && look.wraps ? width : float.PositiveInfinity).Y;

    /// <summary>A name as it goes into a sentence: where it is read from the right, the words around it keep their order.</summary>
    public static string keepApart(string name) =>
        LetterKinds.mayRunLeft(name) ? $"{TextDirection.apart}{name}{TextDirection.apartEnd}" : name;

    /// <summary>Draws the letters with their quads and tints as they now stand.</summary>
    public void showCharacters()
    {
        takeTiles();
        _hasEffects = true;
    }

    /// <summary>Puts the letters back as they were laid out.</summary>
    public void resetCharacters() => _hasTiles = _hasEffects = false;

    /// <summary>The link under a point of the screen as its camera sees it, or null.</summary>
    public string? linkAt(Vector2 screenPoint)
    {
        var camera = sceneObject.getInParent<Canvas>()?.camera ?? Camera.main;
        if (camera == null || !_text.Contains("<link"))
            return null;
        var point = transform.toLocal(camera.screenToWorld(screenPoint));
        arrange();
        foreach (ref readonly var letter in _layout.letters)
        {
            var link = _layout.source.spans[letter.span].link;
            var height = letter.size * _layout.scale;
            if (link >= 0
                && new Rect(letter.place.X, letter.place.Y - height * 0.3f, letter.advance * _layout.scale, height * 1.3f).contains(point))
                return _layout.source.links[link];
        }
        return null;
    }

    /// <inheritdoc/>
    public override LayoutSize measure(int axis) =>
        LayoutSize.prefer(axis == 0 ? nativeSize.X : heightFor(transform.currentRect.width));

    /// <inheritdoc/>
    protected internal override void draw(Painter painter)
    {
        if (color.a <= 0 || _text.Length == 0)
            return;
        arrange();
        sharpen(painter);
        if (_hasEffects || visibleCharacterLimit < _layout.letters.Length)
        {
            if (!_hasTiles || _tiles.isEmpty)
            {
                takeTiles();
                _tiles.paint(_layout, look, _faceColor ?? look.color, _sharpness);
            }
            _tiles.draw(painter, color, visibleCharacterLimit);
        }
        else
        {
            if (_picture.isStale)
                _picture.draw(_layout, look, _faceColor ?? look.color, _sharpness);
            if (_picture.sprite != null)
                painter.draw(_picture.sprite, onWholePixels(painter, _picture.place), color);
        }
        drawIcons(painter);
    }

    /// <inheritdoc/>
    protected internal override void onDestroyed()
    {
        _picture.Dispose();
        _tiles.Dispose();
    }

    internal TextLayout layout
    {
        get
        {
            arrange();
            return _layout;
        }
    }

    /// <summary>The colour in which the letters show.</summary>
    internal Color shownColor => (_faceColor ?? look.color) * color;

    /// <summary>Where a caret before that letter stands.</summary>
    internal Rect caretAt(int letter) => TextCaret.placeOf(layout, letter, (_size > 0 ? _size : look.size) * 1.2f);

    private TextStyle look => TextStyles.current.get(_style);

    private void change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        shapeAgain();
    }

    private void shapeAgain()
    {
        _isShaped = false;
        _hasChanged = true;
        sizeChanged();
    }

    private void shape()
    {
        if (_isShaped)
            return;
        var misses = Fonts.current.misses;
        _layout.shape(_text, look, _size > 0 ? _size : look.size, !_isPlain);
        if (Fonts.current.misses != misses)
            Fonts.current.whenFound(shapeAgain);
        _isShaped = true;
        _wishWidth = -1;
    }

    private Vector2 wishFor(float width)
    {
        shape();
        if (_wishWidth != width)
        {
            _wish = _layout.measure(width);
            _wish = new Vector2(MathF.Ceiling(_wish.X), MathF.Ceiling(_wish.Y));
            _wishWidth = width;
        }
        return _wish;
    }

    private void arrange()
    {
        var space = transform.rect;
        shape();
        if (_layout.isArranged && space == _space)
            return;
        _layout.arrange(space, _alignment, _wraps && look.wraps, _smallest, _overflow, _isPlain);
        _space = space;
        _picture.isStale = true;
        _hasTiles = _hasEffects = false;
        _hasChanged = true;
    }

    private void takeTiles()
    {
        arrange();
        if (!_hasTiles)
            _tiles.take(_layout);
        _hasTiles = true;
    }

    // A popup that grows is drawn at its full size from the start, and a small overshoot is not worth drawing it again.
    private void sharpen(Painter painter)
    {
        var full = scaleOf(painter.worldMatrix) / PictureInfo.usualPixelsPerUnit;
        var wanted = Math.Clamp(Math.Max(full, scaleOf(painter.matrix)), 0.1f, 8);
        if (wanted <= _sharpness * 1.15f && wanted >= _sharpness * 0.6f)
            return;
        _sharpness = wanted;
        _picture.isStale = true;
        _tiles.Dispose();
    }

    // Text at rest is crisp only when its pixels meet those of the screen; moving text would tremble.
    private Rect onWholePixels(Painter painter, Rect place)
    {
        var matrix = painter.matrix;
        var corner = Vector2.Transform(place.min, matrix);
        var isResting = corner == _lastPlace && matrix.M12 == 0 && matrix.M21 == 0 && matrix.M11 != 0 && matrix.M22 != 0;
        _lastPlace = corner;
        if (!isResting)
            return place;
        var shift = new Vector2((MathF.Round(corner.X) - corner.X) / matrix.M11, (MathF.Round(corner.Y) - corner.Y) / matrix.M22);
        return place with { x = place.x + shift.X, y = place.y + shift.Y };
    }

    private void drawIcons(Painter painter)
    {
        var letters = _layout.letters;
        for (var i = 0; i < letters.Length && i < visibleCharacterLimit; i++)
        {
            ref var letter = ref letters[i];
            if (!letter.isVisible || _layout.source.spans[letter.span].icon is not { } icon)
                continue;
            var width = letter.advance * _layout.scale;
            var height = width * icon.height / icon.width;
            var middle = letter.place.Y + letter.font.capHeight * letter.size * _layout.scale / 2;
            painter.draw(icon, new Rect(letter.place.X, middle - height / 2, width, height), Color.white.withAlpha(color.a));
        }
    }

    private static float scaleOf(Matrix3x2 matrix) => MathF.Sqrt(MathF.Abs(matrix.GetDeterminant()));
}
