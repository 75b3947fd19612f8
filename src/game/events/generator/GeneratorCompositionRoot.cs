/*
 * Creates the generator's manager, registers it with its context and starts it, and itself serves
 * as the offer that opens the popup. The offer counts as ready while the generator is unlocked and
 * the player has none.
 */
using Velmora.Game.App.Session;
using Velmora.Game.Economy.Store;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Generator.Screens;

namespace Velmora.Game.Events.Generator;

/// <summary>Puts the generator together, and offers it to players who lack animation credits.</summary>
public sealed class GeneratorCompositionRoot : EventCompositionRoot, IGeneratorOffer
{
    public bool isGeneratorReady =>
        get<ILimitedTimeGeneratorManager>() is var manager && manager.isGeneratorUnlocked() && !manager.isGeneratorAvailable();

    public void show()
    {
        get<IPurchasePointMonitor>().setState(PurchasePointType.ROOM_EDIT);
        getPopupManager().showPopup<GeneratorPopup>();
    }

    protected override void compose()
    {
        if (services.hasService<ILimitedTimeGeneratorManager>())
            return;
        var manager = new LimitedTimeGeneratorManager();
        register<ILimitedTimeGeneratorManager>(manager);
        // The context has to be there before the manager starts, since the replies that start asks
        // for are written into it.
        addContext(LimitedTimeGeneratorContext.NAME, new LimitedTimeGeneratorContext(GameSession.getModel(), getPopupManager));
        services.registerService<IGeneratorOffer>(this);
        manager.start();
    }
}
