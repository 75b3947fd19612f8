/*
 * Gives the flows of a lost streak and an expired reward their common course. It opens the
 * progress page with the close button locked, lets the subclass animate the fall, releases the
 * button, lets the subclass begin anew and then waits for the popup to close. Subclasses fill in
 * two steps but cannot change their order, as run is sealed.
 */
using Velmora.Game.Account.Progress;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Birdie.Screens;
using Velmora.Game.Events.Flows;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Events.Birdie.Flows;

/// <summary>Shows the bird fly back to its stump, and ends when the player has closed the popup.</summary>
public abstract class BirdieBountyFallFlow(Func<IPopupManager> getPopupManager, BirdieBountyContext context) : AsyncEventFlow
{
    [InjectFromServiceLocator] protected readonly IPlayerPersistenceManager _playerPersistenceManager = null!;
    [InjectFromServiceLocator] protected readonly IBirdieBountyDataHolder _dataHolder = null!;

    protected BirdieBountyContext screen => context;

    protected sealed override async Task run()
    {
        await Delay.frame();
        context.closeButtonActive = context.leadsToLevel = false;
        try
        {
            if (context.showPopup(BirdieBountyState.Progress) is { } popup)
            {
                popup.initialize(_playerPersistenceManager.player.birdieBountyData, _dataHolder.getData().id);
                await showTheFall(popup);
            }
        }
        finally
        {
            // Released even when the fall throws, so that the player can still close the popup.
            context.closeButtonActive = true;
        }
        // Runs even if no popup was shown, so a new start does not depend on the screen.
        await beginAnew();
        await getPopupManager().getPopup<EarlyBirdPopup>(false).closed();
    }

    protected abstract Task showTheFall(EarlyBirdPopup popup);

    /// <summary>Runs while the popup waits to be closed.</summary>
    protected virtual Task beginAnew() => Task.CompletedTask;
}
