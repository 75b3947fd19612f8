namespace Velmora.Game.Content.Configs;

/// <summary>The reward of the birdie bounty.</summary>
public sealed class EarlyBirdConfig : BaseConfig
{
    public int rewardId;
    public int showPopupDuration;

    public int visualTimerDelta => 1800;
}
