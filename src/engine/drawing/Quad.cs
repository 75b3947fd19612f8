using System.Numerics;

namespace Velmora.Engine;

/// <summary>
/// Four corners of a picture, lower left, upper left, upper right, lower right, each with
/// its place, its point in the picture (0 to 1, y up) and its colour.
/// </summary>
public record struct Quad
{
    /// <summary>Lower left place.</summary>
    public Vector2 a;
    /// <summary>Upper left place.</summary>
    public Vector2 b;
    /// <summary>Upper right place.</summary>
    public Vector2 c;
    /// <summary>Lower right place.</summary>
    public Vector2 d;

    /// <summary>Lower left point in the picture.</summary>
    public Vector2 pictureA;
    /// <summary>Upper left point in the picture.</summary>
    public Vector2 pictureB;
    /// <summary>Upper right point in the picture.</summary>
    public Vector2 pictureC;
    /// <summary>Lower right point in the picture.</summary>
    public Vector2 pictureD;

    /// <summary>Lower left colour.</summary>
    public Color colorA;
    /// <summary>Upper left colour.</summary>
    public Color colorB;
    /// <summary>Upper right colour.</summary>
    public Color colorC;
    /// <summary>Lower right colour.</summary>
    public Color colorD;

    /// <summary>An upright quad of one colour that shows a part of a picture.</summary>
    public Quad(Rect place, Rect picture, Color color)
    {
        a = place.min;
        b = new Vector2(place.x, place.y + place.height);
        c = place.max;
        d = new Vector2(place.x + place.width, place.y);
        pictureA = picture.min;
        pictureB = new Vector2(picture.x, picture.y + picture.height);
        pictureC = picture.max;
        pictureD = new Vector2(picture.x + picture.width, picture.y);
        colorA = colorB = colorC = colorD = color;
    }
}
