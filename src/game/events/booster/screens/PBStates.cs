namespace Velmora.Game.Events.Booster.Screens;

/// <summary>What the meter is doing.</summary>
public enum PBStates
{
    Fill = 1,
    Ready = 2,
    Cooling = 3,
}
