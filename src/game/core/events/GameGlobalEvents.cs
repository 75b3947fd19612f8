/*
 * Names messages for the whole game; sender and listener must use the same text, and the event
 * tables distinguish upper and lower case.
 */
namespace Velmora.Game.Core.Events;

/// <summary>Messages that concern the whole game.</summary>
public static class GameGlobalEvents
{
    public const string NewSessionStarted = "newSessionStarted";
    public const string ShowPopup = "showPopup";
    public const string HidePopup = "hidePopup";
    public const string AllPopupsHidden = "allPopupsHidden";
    public const string START_SHOW_TOP_PANEL_METER = "startShowTopPanelMeter";
}
