namespace Velmora.Game.Match3.Model;

/// <summary>What a spawner creates.</summary>
public enum SpawnerTypes
{
    NONE = 0,
    CRYSTAL = 1,
}
