using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Clubs.Quest.Popups;

/// <summary>The quest's page outside the clubs' window.</summary>
public sealed class GroupQuestPopup : ClosablePopup;
