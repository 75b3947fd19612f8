using System.Numerics;

namespace Velmora.Game.Ui.Binding.Scrolling;

/// <summary>Works out how far a list must be scrolled to show a row.</summary>
public static class RowPositions
{
    /// <summary>The share, from 0 to 1, at which a row is where it is wanted; null when there is nothing to scroll.</summary>
    public static float? find(LineGroup layout, Vector2 content, Vector2 viewport, Vector2 row, int index, Anchor anchor)
    {
        var axis = layout is VerticalGroup ? 1 : 0;
        var hidden = viewport[axis] - content[axis];
        if (hidden == 0)
            return null;
        var padding = layout.padding;
        var way = (layout.spacing + row[axis]) * index;
        var offset = anchor == Anchor.CENTER
            ? (viewport[axis] - row[axis]) * 0.5f - way - (axis == 1 ? padding.bottom : padding.right)
            : -padding.left - way - layout.spacing;
        return Math.Clamp(axis == 1 ? 1 - offset / hidden : offset / hidden, 0, 1);
    }
}
