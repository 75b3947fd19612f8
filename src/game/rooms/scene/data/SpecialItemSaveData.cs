using Newtonsoft.Json;
using Velmora.Game.Core.Json;

namespace Velmora.Game.Rooms.Scene.Data;

/// <summary>A special item that the player has won for a room.</summary>
[KeepsUnknown]
public sealed class SpecialItemSaveData
{
    [JsonProperty("id")] public string? specialItemID;
    public int index;
}
