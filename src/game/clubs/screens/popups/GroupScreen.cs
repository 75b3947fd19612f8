using Velmora.Game.App.Session;
using Velmora.Game.Clubs.Core;
using Velmora.Game.Economy.Wallet;
using Velmora.Game.Ui.Binding.Scrolling;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Clubs.Screens.Popups;

/// <summary>The clubs' window. Which of its screens it shows is up to <see cref="GroupsNavigationContext"/>.</summary>
public sealed class GroupScreen : ClosablePopup
{
    [Field] private DynamicScrollView? _chatScroll;

    /// <summary>Takes the chat back to its newest message.</summary>
    public void resetScroll()
    {
        if (_chatScroll is { isInitialized: true })
            _chatScroll.reset();
    }

    /// <summary>Lets the crystals that are about to be shown stand beside the window, not on its tabs.</summary>
    public void makeRoomForCrystals() => World.current.find<TopWalletPanel>()?.setCrystalsInCorner(true);

    public override void closeDispatch()
    {
        GameSession.getModel().groupsNavigation()?.stopWaiting();
        base.closeDispatch();
    }

    protected override void onDisabled()
    {
        World.current.find<TopWalletPanel>()?.setCrystalsInCorner(false);
        base.onDisabled();
    }
}
