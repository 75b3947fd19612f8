/*
 * Sends the outcomes chosen on the event screens together, then plays the flows that follow a win,
 * and shows a countdown to the end of the server's day. The constructor takes the screens and sets
 * the command, but the services arrive later by injection, and onFieldsInjected then asks for the
 * events' status. The first answer starts the countdown. The globalSubmit command runs from
 * sending through the flows to refreshing the screens.
 */
using Velmora.Game.App.Session;
using Velmora.Game.Core.Registry;
using Velmora.Game.Core.Time;
using Velmora.Game.Core.Timers;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Framework.Moments;
using Velmora.Game.Events.Framework.Status;
using Velmora.Game.Events.Framework.Testers;
using Velmora.Game.Net.Transport;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Debug.Events;

/// <summary>
/// Sends the outcomes that are chosen on all screens at once, as one level does, and shows how long the server's day still lasts.
/// </summary>
public sealed class GlobalDebugContext : DataContext
{
    public const string NAME = "globalDebugRig";

    /// <summary>
    /// The injected fields are null until injectFields has run, so the constructor must not use
    /// them.
    /// </summary>
    [InjectFromServiceLocator] private readonly ITimerManager _timerManager = null!;
    [InjectFromServiceLocator] private readonly IServerTimestampHolder _serverTimestampHolder = null!;
    [InjectFromServiceLocator] private readonly IEventsStatusRequester _eventsStatusRequester = null!;
    [InjectFromServiceLocator] private readonly EventStage _stage = null!;

    /// <summary>
    /// The screens with hearsWithOthers set; the rest take no part in the global submit.
    /// </summary>
    private readonly IReadOnlyList<IEventRigActionSender> _eventRigActions;
    private ITimer? _timer;

    public GlobalDebugContext(IReadOnlyList<BaseEventDebugContext> screens)
    {
        (this.screens, _eventRigActions, interactable) = (screens, [.. screens.Where(static screen => screen.hearsWithOthers)], true);
        this.setCommand("globalSubmit", () => Refusals.tell(globalSubmit()).forget());
    }

    /// <summary>The screens of all events, in their order.</summary>
    public IReadOnlyList<BaseEventDebugContext> screens { get; }

    /// <summary>
    /// False while a submit runs, so that views can block a second one.
    /// </summary>
    public bool interactable { get => getValue<bool>(); private set => setValue(value); }

    public string? timer { get => getValue<string>(); private set => setValue(value); }

    [OnFieldsInjected]
    private void onFieldsInjected()
    {
        // Subscribed before the request, so that even a prompt answer is heard.
        _eventsStatusRequester.onDataRecieved += _ => startTimer();
        _eventsStatusRequester.requestAsync().forget();
    }

    private void startTimer()
    {
        // Status data arrives again after each later request. Without this check each answer would
        // schedule another timer.
        if (_timer != null)
            return;
        _timer = _timerManager.scheduleTimer(NAME, _serverTimestampHolder.timeTillMidnightPST);
        // A count below zero is shown as zero.
        _timer.onTick += seconds => timer = TimeUtils.formatDDHH_HHMMSS(Math.Max(0, seconds));
    }

    private async Task globalSubmit()
    {
        interactable = false;
        try
        {
            // The flows are looked up only when all outcomes are in, because they depend on what
            // these changed. If one fails, no flow is played.
            await Task.WhenAll(_eventRigActions.Select(static screen => screen.sendAction()));
            var flows = new EventFlowFactory(new EventFlowProvider(GameSession.getServiceLocator()).getGlobalPostWinFlows);
            if (flows.getActiveFlows().Any())
                await EventDebugPanel.stepAside(() => _stage.play(flows.create()));
        }
        finally
        {
            // Runs after failures too, so the controls never stay blocked and the screens show
            // what did go through.
            interactable = true;
            foreach (var screen in _eventRigActions)
                screen.updateStatus();
        }
    }
}
