using Velmora.Game.App.Session;
using Velmora.Game.Core.Events;
using Velmora.Game.Core.Registry;
using Velmora.Game.Economy.Store;
using Velmora.Game.Economy.Store.Platform;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Generator.Commands;
using Velmora.Game.Events.Generator.Screens;
using Velmora.Game.Rooms.Scene;
using Velmora.Game.Rooms.Scene.Ui;
using Velmora.Game.Rooms.Screens.Variants;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Events.Generator;

/// <summary>Buying. What has been paid for is written into the save and sent until the server has it, whatever is on the screen.</summary>
public sealed partial class LimitedTimeGeneratorManager
{
    [InjectFromServiceLocator] private readonly IShopManager _shopManager = null!;
    [InjectFromServiceLocator] private readonly IEventManager _eventManager = null!;

    private GeneratorPurchaser _purchaser = null!;

    public void buyGenerator(int generatorIndex)
    {
        if (packs.Count == 0)
            Log.error($"[{nameof(LimitedTimeGeneratorManager)}] No generators available");
        if (packs.ElementAtOrDefault(generatorIndex) is not { } pack)
            return;
        GameSession.Instance!.showLoadingScreen();
        _purchaser.buy(pack.productId, () => confirmPurchase().forget(),
            reason => report($"[{nameof(LimitedTimeGeneratorManager)}] Error occured trying to purchase generator {generatorIndex}", reason));
    }

    /// <summary>A player who thinks better of it is no error.</summary>
    private static void report(string failure, PurchaseFailureReason reason)
    {
        if (reason != PurchaseFailureReason.UserCancelled)
            Log.error(failure);
    }

    private void listenToStore()
    {
        _shopManager.assignStoreCallbacks(onPaid, static (_, _, _) => { });
        _purchaser = new GeneratorPurchaser(_shopManager);
    }

    private void onPaid(ProductData product)
    {
        if (packs.FindIndex(pack => pack.productId == product.productId) is >= 0 and var index)
            create(new CreateGeneratorCommand(deviceId, index + 1, product.transactionId)).forget();
    }

    private async Task create(CreateGeneratorCommand command) =>
        onCreated(await _claims.claim(command, $"{CreateGeneratorCommand.name}/{command.purchaseId}"));

    /// <summary>The offer may have come from the choice of a moving piece of furniture, which ends here.</summary>
    private async Task confirmPurchase()
    {
        GameSession.Instance!.hideLoadingScreen();
        // Whoever had to wait for somebody's approval has left the offer, and may be in a level.
        if (!EventStage.popups.isPopupActive<GeneratorPopup>())
            await _stage.untilQuiet();
        var popups = EventStage.popups;
        popups.hideIfOpen<RoomItemVariantsPopup>();
        (_model.getRootContext()["hideAnimationCreditsUnlockPopup"] as Action)?.Invoke();
        var offer = popups.hideIfOpen<GeneratorPopup>();
        popups.showPopup<GeneratorPurchaseConfirmedPopup>();
        await offer.closed();
        await Delay.frame();
        if (World.current.find<PaletteButton>() is { Status: true } palette)
            palette.tryToChangeMode();
        _eventManager.invoke(RoomSceneEvents.CANCEL_SINGLE_ANIMATION_FIRST_SHOW);
    }
}
