using System.Numerics;

namespace Velmora.Engine;

/// <summary>Shows where the player writes in a label, and what is selected.</summary>
internal sealed class TextCursor : Graphic
{
    private double _shownSince;
    private int _start;
    private int _end;

    internal Label label { get; set; } = null!;

    public override Vector2 nativeSize => Vector2.Zero;

    public override LayoutSize measure(int axis) => LayoutSize.none;

    internal void show(int start, int end)
    {
        _start = start;
        _end = end;
        _shownSince = World.current.clock.realTime;
    }

    protected internal override void draw(Painter painter)
    {
        var layout = label.layout;
        var end = label.caretAt(_end);
        if (_start != _end)
            drawSelection(painter, layout);
        if ((World.current.clock.realTime - _shownSince) % 1 < 0.55)
            painter.draw(null, new Rect(end.x - 1.5f, end.y, 3, end.height), label.shownColor);
    }

    private void drawSelection(Painter painter, TextLayout layout)
    {
        int first = Math.Min(_start, _end), last = Math.Max(_start, _end);
        foreach (var line in layout.lines)
        {
            float left = float.MaxValue, right = float.MinValue;
            for (var i = line.start; i < line.end; i++)
            {
                ref var letter = ref layout.letters[i];
                if (letter.letter < first || letter.letter >= last)
                    continue;
                left = Math.Min(left, letter.place.X);
                right = Math.Max(right, letter.place.X + letter.advance * layout.scale);
            }
            if (right > left)
                painter.draw(null, new Rect(left, line.place.Y - line.descent * layout.scale, right - left,
                    (line.ascent + line.descent) * layout.scale), Color.fromBytes(0x58, 0xB4, 0xFF, 90));
        }
    }
}
