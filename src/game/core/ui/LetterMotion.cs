/*
 * Computes changed corners or corner colours for one letter's quad and returns the quad, which the
 * caller writes back to the label.
 */
using System.Numerics;

namespace Velmora.Game.Core.Ui;

/// <summary>Moves single letters of a label.</summary>
internal static class LetterMotion
{
    /// <summary>A letter put somewhere else, turned and resized around its middle.</summary>
    internal static Quad put(Quad letter, Vector2 middle, Vector2 place, float angle, float scale)
    {
        // The angle is in radians.
        var turn = Matrix3x2.CreateRotation(angle);
        // Scaling and turning act on the distance from the middle, so the middle itself lands
        // exactly on place. At scale 0.5 and angle 0, a corner 2 to the right ends 1 to the right
        // of place.
        Vector2 move(Vector2 corner) => place + Vector2.Transform((corner - middle) * scale, turn);
        letter.a = move(letter.a);
        letter.b = move(letter.b);
        letter.c = move(letter.c);
        letter.d = move(letter.d);
        return letter;
    }

    internal static Quad fade(Quad letter, float alpha)
    {
        // Multiplying keeps differences between corners: alpha 0.5 faded by 0.5 gives 0.25.
        letter.colorA = letter.colorA with { a = letter.colorA.a * alpha };
        letter.colorB = letter.colorB with { a = letter.colorB.a * alpha };
        letter.colorC = letter.colorC with { a = letter.colorC.a * alpha };
        letter.colorD = letter.colorD with { a = letter.colorD.a * alpha };
        return letter;
    }
}
