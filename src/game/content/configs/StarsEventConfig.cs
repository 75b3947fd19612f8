namespace Velmora.Game.Content.Configs;

/// <summary>Fixed values of the stars event.</summary>
public sealed class StarsEventConfig : BaseConfig
{
    public int visualTimerDelta => 1800;
}
