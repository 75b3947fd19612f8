namespace Velmora.Game.Rooms.Scene.Data;

/// <summary>The numbers of a progress bar.</summary>
public readonly struct RoomProgressionInfo((int opened, int total) progress)
{
    public int maxItems => Math.Max(1, progress.total);

    public string getProgressText() => $"{progress.opened}/{maxItems}";

    public bool isProgresFilled() => progress.opened >= maxItems;

    public float getProgress() => (float)progress.opened / maxItems;
}
