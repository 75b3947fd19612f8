using Newtonsoft.Json;
using Velmora.Game.Core.Json;

namespace Velmora.Game.Rooms.Scene.Data;

/// <summary>A variant of a room item that the player has paid for.</summary>
[KeepsUnknown]
public sealed class BoughtRoomItemInfo
{
    [JsonProperty("i")] public string? id;
    [JsonProperty("p")] public int price;
    [JsonProperty("v")] public int variant;
}
