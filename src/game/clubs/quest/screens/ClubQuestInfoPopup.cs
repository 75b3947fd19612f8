using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Clubs.Quest.Screens;

/// <summary>Explains the quest. Only its button closes it.</summary>
public sealed class ClubQuestInfoPopup : UnclosablePopup;
