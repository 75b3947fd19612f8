using Velmora.Game.Clubs.Screens;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Clubs.Challenge.Screens;

/// <summary>The popup that explains the challenge.</summary>
public sealed class ClubChallengeIntroPopupContext(Func<IPopupManager?> popupManager)
    : ClubEventIntroContext<ClubChallengeIntroPopup>(popupManager)
{
    public const string NAME = "clubChallengeIntroPopup";
}
