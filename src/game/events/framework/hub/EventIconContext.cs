using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Events.Framework.Hub;

/// <summary>How the icon of one event looks. It is named after its event.</summary>
[Offers(typeof(GameEventType))]
public sealed class EventIconContext : DataContext
{
    public bool active { get => getValue<bool>(); set => setValue(value); }

    /// <summary>Whether a reward waits behind it.</summary>
    public bool ready { get => getValue<bool>(); set => setValue(value); }

    /// <summary>Whether the next won level brings something in it.</summary>
    public bool earns { get => getValue<bool>(); set => setValue(value); }

    /// <summary>
    /// Whether its data has come since the icon stands there. Until then an event that has just opened would pass for one that is over.
    /// </summary>
    public bool isTimeKnown { get => this[nameof(isTimeKnown)] is true; set => setValue(value); }

    public void enableIcon(bool enabled) => active = enabled;
}
