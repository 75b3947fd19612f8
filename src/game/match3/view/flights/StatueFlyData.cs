using System.Numerics;

namespace Velmora.Game.Match3.View.Flights;

/// <summary>How a toy or a gift from under the floor flies.</summary>
/// <param name="sprite">Its picture in flight.</param>
/// <param name="rotation">By how many degrees it turns before it sets out.</param>
/// <param name="scale">How large it is when it arrives.</param>
/// <param name="spriteShifts">How far from its first cell that picture must stand to cover the one on the field.</param>
public readonly record struct StatueFlyData(Sprite? sprite, int rotation = 0, float scale = 0, Vector2 spriteShifts = default);
