using Velmora.Game.Content.Configs;

namespace Velmora.Game.Events.Birdie;

/// <summary>The reward of the birdie bounty.</summary>
[Config(ConfigNames.EARLY_BIRD_CONFIG)]
public sealed class EarlyBirdConfig : BaseConfig
{
    public int rewardId;
    public int showPopupDuration;

    public int visualTimerDelta => 1800;
}
