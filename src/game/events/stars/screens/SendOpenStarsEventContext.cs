using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Stars.Data;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Events.Stars.Screens;

/// <summary>Reports that the player has opened the event, which lets the server close it once it is over.</summary>
public sealed class SendOpenStarsEventContext : DataContext
{
    public const string NAME = "sendOpenStarsEventContext";

    private readonly OpenStarsEventSender _sender;
    [InjectFromServiceLocator] private readonly IStarsEventDataHolder _dataHolder = null!;
    [InjectFromServiceLocator] private readonly StarsEventBoxes _boxes = null!;

    public SendOpenStarsEventContext(OpenStarsEventSender sender)
    {
        _sender = sender;
        this["sendOpenStarsEventCommand"] = () => send().forget();
    }

    /// <summary>Says nothing while a box could still be lost.</summary>
    public Task send() => _boxes.areSaved && !_dataHolder.getData().hasRewardToApply() ? _sender.send() : Task.CompletedTask;
}
