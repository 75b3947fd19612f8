using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Clubs.Quest.Popups;

/// <summary>Says how far the club has come, and offers the team chest.</summary>
public sealed class ClubQuestSummaryPopup : UnclosablePopup;
