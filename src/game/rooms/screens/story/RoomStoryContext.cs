using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Rooms.Screens.Story;

/// <summary>What the views of a story's dialogue are told.</summary>
public sealed class RoomStoryContext : DataContext
{
    public const string NAME = "storyDialog";

    public RoomStoryContext()
    {
        foreach (var pulse in (string[])["pulseLeftDialog", "endPulseLeftDialog", "pulseRightDialog", "endPulseRightDialog"])
            this[pulse] = new SceneEvent();
    }

    /// <summary>"Show" or "Hide", for the stripes of a cut-scene.</summary>
    public string? trigger
    {
        get => getValue<string>();
        set => setValue(value);
    }
}
