namespace Velmora.Spare.Content;

/// <summary>Names of configurations that nobody reads today.</summary>
public static class ConfigNames
{
    public const string LIVE_M3_CONFIG = "liveM3", EARLY_BIRD_FOR_BEGINNERS_CONFIG = "earlyBirdForBeginners";
}
