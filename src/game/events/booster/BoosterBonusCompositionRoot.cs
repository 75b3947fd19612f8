using Velmora.Game.Account.Levels;
using Velmora.Game.App.Contexts;
using Velmora.Game.App.Scenes;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Device;
using Velmora.Game.Core.Events;
using Velmora.Game.Events.Booster.Activation;
using Velmora.Game.Events.Booster.Charge;
using Velmora.Game.Events.Booster.Screens;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Framework.Bonuses;
using Velmora.Game.Match3.Bonus;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Events.Booster;

/// <summary>Puts the booster bonus together. The order in which its parts are made is that in which they hear of a full meter.</summary>
public sealed class BoosterBonusCompositionRoot : EventCompositionRoot
{
    protected override void compose()
    {
        if (services.hasService<IBoosterBonusController>())
            return;
        var (session, events, configs, features) =
            (GameSession.Instance!, get<IEventManager>(), get<IConfigProvider>(), get<IFeatureStatusProvider>());
        var charger = new BoosterBonusCharger(
            configs, new BonusActivationMonitor(get<ILevelController>, events), new GemMatchingMonitor(get<ILevelController>, events),
            get<ILevelProgression>());
        var triggerPoint = new BoosterBonusActivationTriggerPoint(session, get<IBoosterBonusController>, charger, events);
        var selector = new BoosterBonusSelector(events, configs);
        var context = addContext(BoosterBonusContext.NAME,
            new BoosterBonusContext(getPopupManager, selector, charger, triggerPoint, get<ILevelInfoProvider>()));
        var spawner = new BoosterBonusSpawner(get<ILevelController>, context.getIconPosition, new BonusSpawnerRules(),
            new BoosterBonusFlyEffect());
        _ = new BoosterBonusActivationController(triggerPoint, selector, spawner, selector.selectCurrentBonuses);
        _ = new BoosterBonusChargeReseter(triggerPoint, charger, events);
        _ = new BoosterBonusTrackingDataProvider(charger, events, session.InvokeTrackingEvent);
        var requester = new BoosterBonusDataRequester(features, get<ICommandSender>(), get<IDeviceIdentifierProvider>());
        register<IBoosterBonusController>(new BoosterBonusController(context, get<ISceneLoader>(), requester, features));
    }
}
