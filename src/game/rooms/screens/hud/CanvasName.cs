namespace Velmora.Game.Rooms.Screens.Hud;

/// <summary>The canvases whose order a story can change.</summary>
public enum CanvasName
{
    ROOM_MISC = 1,
}
