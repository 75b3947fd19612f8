namespace Velmora.Game.Rooms.Screens.Story;

/// <summary>Lets features hold their popups back while the story speaks.</summary>
public interface IDialogMonitor
{
    /// <summary>Calls back at once, or when the dialogue on screen has closed.</summary>
    void ensureDialogsCompleted(Action? onComplete);
}
