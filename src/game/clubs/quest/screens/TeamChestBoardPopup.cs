using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Clubs.Quest.Screens;

/// <summary>The team chest and how full it is.</summary>
public sealed class TeamChestBoardPopup : ClosablePopup;
