namespace Velmora.Spare.Rooms;

/// <summary>A place in a history's scene.</summary>
public struct ScenePoint
{
    public float x;
    public float y;
}
