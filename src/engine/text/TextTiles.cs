/*
 * Paints each visible letter of a laid out text into its own tile of one texture and draws the
 * tiles as separate quads. take copies letters and boxes from the layout, paint arranges and fills
 * the tiles, and draw sends them to the painter; in between, callers may change the quads, colours
 * and visibility in characters. The lists run parallel, one entry a letter, invisible ones
 * included. paint must get the layout that was last taken, because it walks the lines in the same
 * order, and after take nothing is drawn until paint has run.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Velmora.Engine;

/// <summary>The letters of a label, each drawn for itself, for effects that move, fade or hide single ones.</summary>
internal sealed class TextTiles : IDisposable
{
    private const int _width = 1024;

    private readonly List<TextCharacter> _characters = [];
    /// <summary>
    /// The boxes as laid out, which stay put when an effect moves a quad; painting and grow measure
    /// from them.
    /// </summary>
    private readonly List<Rect> _boxes = [];
    /// <summary>
    /// Stays empty if the style has neither outline nor visible shadow.
    /// </summary>
    private readonly List<Rect> _rims = [];
    private readonly List<Rect> _faces = [];
    private Texture? _texture;
    private Sprite? _sprite;
    /// <summary>
    /// The margin around each box within its tile, in units of the layout.
    /// </summary>
    private float _reach;
    /// <summary>
    /// Pixels of the texture for one unit of the layout.
    /// </summary>
    private float _sharpness = 1;

    /// <summary>The letters with their quads; whoever writes to them changes what is drawn.</summary>
    internal Span<TextCharacter> characters => CollectionsMarshal.AsSpan(_characters);

    /// <summary>Whether the letters have to be painted before they can be drawn.</summary>
    internal bool isEmpty => _sprite == null;

    /// <summary>Takes the letters as they were laid out and forgets all effects.</summary>
    internal void take(TextLayout layout)
    {
        // The old tiles belong to the old letters, so isEmpty holds again until the next paint.
        Dispose();
        _characters.Clear();
        _boxes.Clear();
        var letters = layout.letters;
        for (var index = 0; index < layout.lines.Length; index++)
        {
            var line = layout.lines[index];
            for (var i = line.start; i < line.end; i++)
            {
                ref var letter = ref letters[i];
                var foot = letter.place - letter.offset * layout.scale - new Vector2(0, line.descent * layout.scale);
                // The height comes from the line, not from the letter's shape: ascent 30 and
                // descent 10 at scale 0.5 give 20 for every letter of the line.
                var box = new Rect(foot.X, foot.Y, letter.advance * layout.scale, (line.ascent + line.descent) * layout.scale);
                _boxes.Add(box);
                // An ellipsis is put in by the layout, so its character is written here and not
                // looked up in the source.
                _characters.Add(new TextCharacter
                {
                    letter = letter.isEllipsis ? '\u2026' : layout.source.letters[letter.letter],
                    isVisible = letter.isVisible,
                    line = index,
                    quad = new Quad(box, default, Color.white),
                });
            }
        }
    }

    /// <summary>Draws each letter into a place of its own.</summary>
    internal void paint(TextLayout layout, TextStyle style, Color color, float sharpness)
    {
        Dispose();
        _sharpness = sharpness;
        var highest = 0f;
        foreach (var line in layout.lines)
            highest = Math.Max(highest, (line.ascent + line.descent) * layout.scale);
        // Style lengths are parts of the text size, hence the factor. With outline 0.1, no shadow,
        // a highest line of 40 and sharpness 2 it is 0.25 * 40 + 0.5 = 10.5; the last term is one
        // pixel.
        _reach = (style.reach + 0.15f) * highest + 1 / sharpness;
        var hasRims = style.outline > 0 || style.shadowColor.a > 0;
        var height = arrange(hasRims);
        // No letter is visible, so there is no texture and draw does nothing.
        if (height == 0)
            return;
        _texture = new Texture(_width, height, "letters");
        using (var canvas = new SKCanvas(_texture.pixels))
        using (var brush = new TextBrush(canvas, layout, style, color, sharpness, default))
            for (int at = 0, i = 0; i < layout.lines.Length; i++)
                for (var letter = layout.lines[i].start; letter < layout.lines[i].end; letter++, at++)
                    paint(canvas, brush, letter, at, hasRims);
        _texture.markChanged();
        _sprite = new Sprite(_texture);
    }

    /// <summary>Draws the first letters with their quads and colours as they stand.</summary>
    internal void draw(Painter painter, Color tint, int limit)
    {
        if (_sprite == null)
            return;
        var count = Math.Min(limit, _characters.Count);
        // All rims come before the first face, otherwise a rim would cover the face of the letter
        // before it.
        if (_rims.Count > 0)
            for (var i = 0; i < count; i++)
                draw(painter, i, _rims[i], tint);
        for (var i = 0; i < count; i++)
            draw(painter, i, _faces[i], tint);
    }

    /// <summary>
    /// Frees only the texture; the letters stay and can be painted again. take and paint call it
    /// too, so it has to bear repetition.
    /// </summary>
    public void Dispose()
    {
        _texture?.Dispose();
        _texture = null;
        _sprite = null;
    }

    /// <summary>
    /// Rims and faces share one texture: the corner is handed on, so faces continue in the row
    /// where the rims ended. All sizes are whole, so the cast loses nothing.
    /// </summary>
    private int arrange(bool hasRims)
    {
        _rims.Clear();
        _faces.Clear();
        var corner = Vector2.Zero;
        var rowHeight = 0f;
        if (hasRims)
            arrange(_rims, ref corner, ref rowHeight);
        arrange(_faces, ref corner, ref rowHeight);
        return (int)(corner.Y + rowHeight);
    }

    private void arrange(List<Rect> tiles, ref Vector2 corner, ref float rowHeight)
    {
        for (var i = 0; i < _characters.Count; i++)
        {
            if (!_characters[i].isVisible)
            {
                // An empty tile keeps the indices in step with the letters.
                tiles.Add(default);
                continue;
            }
            var size = (_boxes[i].size + new Vector2(_reach * 2)) * _sharpness;
            // A letter too wide for the texture is cut at the right, not squeezed, since grow goes
            // by the tile's real size.
            size = new Vector2(MathF.Ceiling(Math.Min(size.X, _width - 1)), MathF.Ceiling(size.Y));
            // Tiles 82 wide advance by 83, so twelve fit; the thirteenth would reach from 996 to
            // 1078 and opens a new row.
            if (corner.X + size.X > _width)
            {
                corner = new Vector2(0, corner.Y + rowHeight);
                rowHeight = 0;
            }
            tiles.Add(new Rect(corner.X, corner.Y, size.X, size.Y));
            // The free pixel keeps a neighbour from showing at the edge when the texture is
            // smoothed.
            corner.X += size.X + 1;
            rowHeight = Math.Max(rowHeight, size.Y + 1);
        }
    }

    private void paint(SKCanvas canvas, TextBrush brush, int letter, int at, bool hasRims)
    {
        if (!_characters[at].isVisible)
            return;
        // The quad may have been moved already.
        var upperLeft = new Vector2(_boxes[at].x - _reach, _boxes[at].max.Y + _reach);
        if (hasRims)
            paintTile(_rims[at], true);
        paintTile(_faces[at], false);

        void paintTile(Rect tile, bool isRim)
        {
            canvas.Save();
            // Keeps ink from spilling into other tiles. Clips only ever narrow, so Restore has to
            // undo this one before the next tile.
            canvas.ClipRect(new SKRect(tile.x, tile.y, tile.x + tile.width, tile.y + tile.height));
            // The layout point that falls on the canvas's corner when upperLeft falls on the
            // tile's. The signs differ because y runs up in the layout and down on the canvas.
            brush.moveTo(upperLeft + new Vector2(-tile.x, tile.y) / _sharpness);
            brush.collect(letter, letter + 1);
            if (isRim)
                brush.drawRims();
            else
                brush.drawFaces();
            brush.clear();
            canvas.Restore();
        }
    }

    private void draw(Painter painter, int index, Rect tile, Color tint)
    {
        ref var character = ref characters[index];
        // A letter hidden after painting is skipped here. One that was invisible while painting
        // has no tile, so showing it takes another paint.
        if (!character.isVisible || tile.width <= 0)
            return;
        var quad = grow(character.quad, _boxes[index].size, tile.size / _sharpness);
        var full = new Vector2(_texture!.width, _texture.height);
        // Picture coordinates count from the foot: in a texture 200 high, a tile at y 0 with
        // height 122 reaches from 0.39 to 1.
        quad.pictureA = new Vector2(tile.x, full.Y - tile.y - tile.height) / full;
        quad.pictureB = new Vector2(tile.x, full.Y - tile.y) / full;
        quad.pictureC = new Vector2(tile.x + tile.width, full.Y - tile.y) / full;
        quad.pictureD = new Vector2(tile.x + tile.width, full.Y - tile.y - tile.height) / full;
        quad.colorA *= tint;
        quad.colorB *= tint;
        quad.colorC *= tint;
        quad.colorD *= tint;
        painter.draw(_sprite, quad);
    }

    // A tile holds more than the letter's box: rim, shadow and what leans out. So the quad grows along its own edges.
    private Quad grow(in Quad quad, Vector2 box, Vector2 tile)
    {
        // Edges per unit of the box, so the margin turns and stretches with the quad; at double
        // width it doubles too.
        Vector2 lower = (quad.d - quad.a) / box.X, upper = (quad.c - quad.b) / box.X;
        Vector2 left = (quad.b - quad.a) / box.Y, right = (quad.c - quad.d) / box.Y;
        // Left and top get exactly the reach; right and foot take the remainder, including what
        // was rounded up. A tile of 83 pixels at sharpness 2, box 20.2 and reach 10.5 leave 10.8.
        var rest = tile - box - new Vector2(_reach);
        return quad with
        {
            a = quad.a - lower * _reach - left * rest.Y,
            b = quad.b - upper * _reach + left * _reach,
            c = quad.c + upper * rest.X + right * _reach,
            d = quad.d + lower * rest.X - right * rest.Y,
        };
    }
}
