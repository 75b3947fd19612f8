using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Clubs.Challenge.Screens;

/// <summary>Explains the challenge.</summary>
public sealed class ClubChallengeIntroPopup : UnclosablePopup;
