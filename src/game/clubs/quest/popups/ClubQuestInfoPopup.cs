using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Clubs.Quest.Popups;

/// <summary>Explains the quest. Only its button closes it.</summary>
public sealed class ClubQuestInfoPopup : UnclosablePopup;
