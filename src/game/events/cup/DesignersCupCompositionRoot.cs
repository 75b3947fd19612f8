using Velmora.Game.Core.Registry;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Events.Cup.Flows;
using Velmora.Game.Events.Cup.Screens;
using Velmora.Game.Events.Framework;

namespace Velmora.Game.Events.Cup;

/// <summary>Puts the designers cup together.</summary>
public sealed class DesignersCupCompositionRoot : EventCompositionRoot
{
    protected override void compose()
    {
        if (services.hasService<IDesignersCupController>())
            return;
        var requester = register<IDesignersCupDataRequester>(new DesignersCupDataRequester());
        var leaderboard = addContext(DesignersCupLeaderboardContext.NAME, new DesignersCupLeaderboardContext());
        var context = addContext(DesignersCupContext.NAME, new DesignersCupContext(getPopupManager));
        var holder = new DesignersCupDataHolder();
        register<IDesignersCupDataSetter>(holder);
        register<IDesignersCupDataHolder>(holder);
        services.registerService<IDesignersCupExpirationMonitor>(
            addContext(DesignersCupExpirationMonitor.NAME, new DesignersCupExpirationMonitor()));
        requester.onDataUpdated += holder.setData;
        holder.onDataChanged += context.fill;
        holder.onDataChanged += leaderboard.fill;
        register<IDesignersCupRewardClaimer>(
            new DesignersCupRewardClaimer(new EventClaims(services, ClaimDesignersCupEventRewardCommand.name, RewardTypes.DESIGNERS_CUP)));
        register<IDesignersCupController>(new DesignersCupController(context));
        flows.add(() => new DesignersCupMilestoneIntroFlowCondition(flows.create<DesignersCupRewardCollectionFlowCondition>()));
        addEvent(new DesignersCupEvent(services.createWithInjection<DesignersCupEventReseter>));
    }
}
