using Velmora.Game.Core.Json;

namespace Velmora.Game.Economy;

/// <summary>The player's lives as they are saved.</summary>
[KeepsUnknown]
public sealed class LivesData
{
    public int lives;

    /// <summary>From when the next life is counted, in Unix seconds.</summary>
    public int timestamp;

    /// <summary>Until when lives are not spent, in Unix seconds.</summary>
    public int unlimitedModeEndTimeStamp;
}
