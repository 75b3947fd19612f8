using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;

namespace Velmora.Game.Events.Framework.Moments;

/// <summary>The room's Play, which the popups of events have too: the events have their say first.</summary>
public sealed class PlayWithEvents(IServiceLocator services, Action play)
{
    public const string COMMAND = "gotoGameWithEvents";

    private bool _isOnItsWay;

    public void run()
    {
        if (!_isOnItsWay)
            go().forget();
    }

    private async Task go()
    {
        _isOnItsWay = true;
        try
        {
            var stage = services.getService<EventStage>();
            if (stage.isBusy)
            {
                await FlowWaits.until(() => !stage.isBusy);
                // The last of them may leave its popup open, which then leads to the level itself.
                await FlowWaits.until(static () => !EventStage.popups.isAnyPopupActive());
            }
            if (services.getService<IActiveEventMonitor>().getActiveEvents().Contains(GameEventType.ClubChallenge))
                await services.getService<IGlobalEventFlowHandler>().executePreLevelFlow();
        }
        finally
        {
            _isOnItsWay = false;
        }
        play();
    }
}
