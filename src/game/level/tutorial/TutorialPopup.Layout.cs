namespace Velmora.Game.Level.Tutorial;

public partial class TutorialPopup
{
    /// <summary>Where on the screen the message of a tutorial step stands.</summary>
    public enum Layout
    {
        TOP = 0,
        MIDDLE = 1,
        BOTTOM = 2,
    }
}
