namespace Velmora.Game.Match3.Targets;

/// <summary>Tells which goal a hit has counted for.</summary>
public sealed class TargetCompletionData
{
    public bool isChanged;
    public int targetKey = -1;

    public void setTrue(int key)
    {
        targetKey = key;
        isChanged = true;
    }
}
