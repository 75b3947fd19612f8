namespace Velmora.Game.Match3.Model;

/// <summary>What a spawner creates, and every how many moves.</summary>
public sealed class SpawnerDropSettings
{
    public int period;
    public SpawnerTypes type;
}
