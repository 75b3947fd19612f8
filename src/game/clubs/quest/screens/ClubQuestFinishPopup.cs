using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Clubs.Quest.Screens;

/// <summary>Says that the quest has ended.</summary>
public sealed class ClubQuestFinishPopup : UnclosablePopup;
