namespace Velmora.Game.Rooms.Screens.Story.History;

/// <summary>A place in a history's scene.</summary>
public struct ScenePoint
{
    public float x;
    public float y;
}
