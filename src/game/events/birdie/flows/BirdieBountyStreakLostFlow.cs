using Velmora.Game.Events.Birdie.Screens;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Events.Birdie.Flows;

/// <summary>A lost level has ended the streak: the bird flies back to its stump.</summary>
public sealed class BirdieBountyStreakLostFlow(Func<IPopupManager> getPopupManager, BirdieBountyContext context)
    : BirdieBountyFallFlow(getPopupManager, context)
{
    protected override Task showTheFall(EarlyBirdPopup popup) => popup.playStreakLost();
}
