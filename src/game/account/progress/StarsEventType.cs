namespace Velmora.Game.Account.Progress;

/// <summary>The two forms of the stars event.</summary>
public enum StarsEventType
{
    NONE = -1,
    STARS_EVENT = 0,
    STARS_EVENT_FOR_BEGINNERS = 1,
}
