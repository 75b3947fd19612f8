/*
 * Recomputes the letters after a frame in which the label is marked as changed, and enabling the
 * component sets that mark. Each visible letter gets an angle from its place across the text
 * bounds, then LetterMotion moves and turns it.
 */
using System.Numerics;

namespace Velmora.Game.Core.Ui;

/// <summary>Bends a label along an arc.</summary>
public sealed class CurvedText : Component
{
    [Field] private float radius = 10;

    /// <summary>Degrees from the first letter to the last.</summary>
    [Field] private float arcAngle = 60;

    [Field] private float verticalOffset;

    protected override void onEnabled()
    {
        if (get<Label>() is { } label)
            label.hasChanged = true;
    }

    protected override void onAfterFrame()
    {
        if (get<Label>() is not { hasChanged: true } label)
            return;
        label.resetCharacters();
        var bounds = label.textBounds;
        foreach (ref var letter in label.characters)
        {
            if (!letter.isVisible)
                continue;
            var middle = (letter.quad.a + letter.quad.c) / 2;
            // Runs from minus half to plus half of the arc: at 60 degrees, the left edge gets -30
            // and the right edge 30. Text without width gets 0 instead of a division by zero.
            var angle = (bounds.width > 0 ? (middle.X - bounds.center.X) / bounds.width : 0) * arcAngle * MathF.PI / 180;
            var place = new Vector2(
                bounds.center.X + radius * MathF.Sin(angle),
                bounds.center.Y + verticalOffset + radius * MathF.Cos(angle) - radius);
            // Y falls towards the right of the arc, so the letter turns by the negative angle to
            // follow the slope.
            letter.quad = LetterMotion.put(letter.quad, middle, place, -angle, 1);
        }
        label.showCharacters();
        label.hasChanged = false;
    }
}
