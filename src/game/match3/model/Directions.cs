namespace Velmora.Game.Match3.Model;

/// <summary>The four sides of a cell, combined into wall masks. UP is the side towards row 0.</summary>
[Flags]
public enum Directions
{
    LEFT = 1,
    RIGHT = 2,
    DOWN = 4,
    UP = 8,
}
