using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Clubs.Quest.Screens;

/// <summary>The quest's page outside the clubs' window.</summary>
public sealed class GroupQuestPopup : ClosablePopup;
