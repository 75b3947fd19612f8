namespace Velmora.Game.Level.Contexts;

/// <summary>The kinds of levels, each with its own look.</summary>
public enum LevelType
{
    Normal = 0,
    Hard = 1,
    SuperHard = 2,
    OneShot = 3,
    Bonus = 4,
    Special = 5,
}
