using System.Numerics;

namespace Velmora.Game.Rooms.Scene.Data;

/// <summary>A point as a room's description writes it.</summary>
public sealed class SimpleVectorFloat
{
    public float x;
    public float y;

    public static implicit operator Vector2(SimpleVectorFloat? value) => value == null ? default : new Vector2(value.x, value.y);

    public static implicit operator SimpleVectorFloat(Vector2 value) => new() { x = value.X, y = value.Y };
}
