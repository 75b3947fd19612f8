namespace Velmora.Game.Rooms.Scene.Ui;

/// <summary>What the player has tapped to change furniture, as analytics know it.</summary>
public enum RoomIconType
{
    PALETTE_BUTTON = 1,
    PALETTE_ICON = 2,
}
