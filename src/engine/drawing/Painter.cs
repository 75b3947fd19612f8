using System.Numerics;
using SkiaSharp;

namespace Velmora.Engine;

/// <summary>Draws coloured quads, many at a time. A drawable gets it with everything set to its own coordinates, fade and material.</summary>
public sealed class Painter
{
    /// <summary>From the coordinates in which things are drawn to pixels of the target.</summary>
    public Matrix3x2 matrix { get; set; }

    /// <summary>From world coordinates to pixels of the target.</summary>
    public Matrix3x2 worldMatrix { get; internal set; }

    /// <summary>How colours meet what is already drawn.</summary>
    public BlendMode blendMode { get; set; }

    /// <summary>Fades all that is drawn.</summary>
    public float alpha { get; set; } = 1;

    /// <summary>Draws a whole picture into a rectangle; no sprite draws plain colour.</summary>
    public void draw(Sprite? sprite, Rect place, Color color) { }

    /// <summary>Draws one quad of a picture; no sprite draws plain colour.</summary>
    public void draw(Sprite? sprite, in Quad quad) { }

    /// <summary>Draws a picture whose edges keep their size while the middle stretches.</summary>
    /// <param name="sprite">The picture; its cuts say what stretches.</param>
    /// <param name="place">Where it goes.</param>
    /// <param name="color">The tint.</param>
    /// <param name="unitsPerPixel">The size of one picture pixel at the edges: 1 / pixels per unit in the world, 1 in a canvas of pixels.</param>
    /// <param name="fillsMiddle">Whether the middle is drawn.</param>
    public void drawSliced(Sprite sprite, Rect place, Color color, float unitsPerPixel, bool fillsMiddle = true) { }

    /// <summary>Repeats a picture over a rectangle, beginning at its lower left.</summary>
    public void drawTiled(Sprite sprite, Rect place, Color color, float unitsPerPixel) { }

    /// <summary>Draws the filled part of a picture.</summary>
    public void drawFilled(Sprite? sprite, Rect place, Color color, Fill fill) { }

    /// <summary>Lets code draw by hand, in the same coordinates but with y down as Skia has it. For the few things that are no pictures; each call ends a batch.</summary>
    public void drawDirectly(Action<SKCanvas> draw) { }
}
