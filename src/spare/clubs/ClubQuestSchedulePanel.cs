using Velmora.Game.Ui.Popups;

namespace Velmora.Spare.Clubs;

/// <summary>A hint that says when the next quest comes. No template has it today.</summary>
public sealed class ClubQuestSchedulePanel : TooltipPanel;
