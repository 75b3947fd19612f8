namespace Velmora.Game.Events.Booster.Screens;

/// <summary>The animations of the meter.</summary>
public static class ProgressBarTriggers
{
    public const string Active = "active";
    public const string Full = "full";
    public const string Cooldown = "cooldown";
}
