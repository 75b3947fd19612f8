using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Clubs.Quest.Popups;

/// <summary>Says that the quest has ended.</summary>
public sealed class ClubQuestFinishPopup : UnclosablePopup;
