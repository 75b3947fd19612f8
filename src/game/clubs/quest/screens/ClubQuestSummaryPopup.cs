using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Clubs.Quest.Screens;

/// <summary>Says how far the club has come, and offers the team chest.</summary>
public sealed class ClubQuestSummaryPopup : UnclosablePopup;
