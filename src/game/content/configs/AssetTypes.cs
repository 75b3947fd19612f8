namespace Velmora.Game.Content.Configs;

/// <summary>What a content package holds.</summary>
public enum AssetTypes
{
    UNKNOWN = 0,
    ROOM = 1,
    ROOM_PREVIEW = 2,
}
