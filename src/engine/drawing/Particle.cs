using System.Numerics;

namespace Velmora.Engine;

/// <summary>One moving picture of an effect.</summary>
internal struct Particle
{
    internal Vector2 position;
    internal Vector2 velocity;
    internal float age;
    internal float life;
    internal float size;
    internal float angle;
    internal float spin;
    internal Color color;
    internal int sprite;
}
