/*
 * Carries the services from InboxCompositionRoot to InboxManager and the list it builds, so that
 * they travel as one argument. Each member is required, so a new one must also be set in gather,
 * or the code does not compile.
 */
using Velmora.Game.Account.Progress;
using Velmora.Game.Core.Device;
using Velmora.Game.Core.Ui;
using Velmora.Game.Economy;
using Velmora.Game.Economy.Payments;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Inbox.Screens;
using Velmora.Game.Net.Transport;
using Velmora.Game.Ui.Binding;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Inbox;

/// <summary>What the inbox needs of the rest of the game.</summary>
public sealed record InboxServices
{
    public required IModel model { get; init; }

    public required ICommandSender commandSender { get; init; }

    public required IServerTimestampHolder serverTime { get; init; }

    public required IDeviceIdentifierProvider device { get; init; }

    public required IKeyboardInputListener keyboard { get; init; }

    public required ICurrencyManager currencies { get; init; }

    public required ILivesManager lives { get; init; }

    public required IRewardManager rewards { get; init; }

    public required IUniversalRewardPopupController rewardPopup { get; init; }

    /// <summary>
    /// A function, because the manager is asked for anew each time a window is looked up.
    /// </summary>
    public required Func<IPopupManager> getPopupManager { get; init; }

    public required MessageItemContextFactory itemFactory { get; init; }

    public required IInventoryApplicator applicator { get; init; }

    /// <summary>
    /// Remembers payments by their note; take pays through it, and isTakenElsewhere asks it.
    /// </summary>
    public required IRewardPayer payer { get; init; }

    public required IPlayerPersistenceManager progress { get; init; }
}
