using Velmora.Game.Core.Device;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework.Status;
using Velmora.Game.Net.Api;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Events.Framework.Selection;

/// <summary>Runs the start flows of the picked events, each when the popups of the last have closed.</summary>
public sealed class EventActivator : IEventActivator
{
    [InjectFromServiceLocator] private readonly LiveEvents _events = null!;
    [InjectFromServiceLocator] private readonly EventStage _stage = null!;
    [InjectFromServiceLocator] private readonly IEventsStatusRequester _statusRequester = null!;
    [InjectFromServiceLocator] private readonly IReadyToActivateEventProvider _provider = null!;
    [InjectFromServiceLocator] private readonly ICommandSender _commandSender = null!;
    [InjectFromServiceLocator] private readonly IDeviceIdentifierProvider _deviceIdentifierProvider = null!;

    public Task activateEventsAsync(IEnumerable<GameEventType> events) => _stage.play(async () =>
    {
        var chosen = events.ToList();
        var picked = await pickAsync(chosen).patiently(chosen);
        if (picked.Count < chosen.Count && !await hasPickedElsewhere())
            LateInvitation.tell();
        foreach (var type in picked)
        {
            await FlowWaits.until(static () => !EventStage.popups.isAnyPopupActive());
            await (_events.find(type)?.createStartFlow() ?? new EmptyFlow()).executeAsync();
        }
    });

    public async Task<List<GameEventType>> pickAsync(params IEnumerable<GameEventType> events)
    {
        var chosen = events.ToList();
        var text = await _commandSender.sendCommandAsync(new PickEventsCommand(_deviceIdentifierProvider.getDeviceId(), chosen));
        var picked = PickEventsCommand.deserialize(text).data?.events;
        return picked == null ? chosen : chosen.FindAll(type => picked.Contains((int)type));
    }

    /// <summary>The player's other window may have been quicker. This one then shows what was picked there.</summary>
    private async Task<bool> hasPickedElsewhere()
    {
        await _statusRequester.requestAsync().patiently([]);
        var others = _provider.getActivatedEvents().ToList();
        others.ForEach(type => _events.find(type)?.refreshAsync().forget());
        return others.Count > 0;
    }
}
