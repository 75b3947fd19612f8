namespace Velmora.Game.Events.Booster.Screens;

/// <summary>The picture of what the meter pays out. Every pair has the last.</summary>
public enum BonusIcon
{
    None = 0,
    RocketH = 1,
    RocketV = 2,
    Bomb = 3,
    RocketPlusGlider = 4,
}
