using Velmora.Game.Content.Configs;

namespace Velmora.Spare.Content;

/// <summary>Fixed values of the stars event. Nothing reads it today.</summary>
public sealed class StarsEventConfig : BaseConfig
{
    public int visualTimerDelta => 1800;
}
