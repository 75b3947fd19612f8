using Velmora.Game.Core.Device;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;
using Velmora.Game.Net.Api;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Events.Framework.Selection;

/// <summary>Runs the start flows of the picked events, each when the popups of the last have closed.</summary>
public sealed class EventActivator : IEventActivator
{
    [InjectFromServiceLocator] private readonly LiveEvents _events = null!;
    [InjectFromServiceLocator] private readonly EventStage _stage = null!;
    [InjectFromServiceLocator] private readonly ICommandSender _commandSender = null!;
    [InjectFromServiceLocator] private readonly IDeviceIdentifierProvider _deviceIdentifierProvider = null!;

    public Task activateEventsAsync(IEnumerable<GameEventType> events) => _stage.play(async () =>
    {
        var chosen = events.ToList();
        var picked = await pickAsync(chosen).patiently(chosen);
        if (picked.Count < chosen.Count)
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
}
