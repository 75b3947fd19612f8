using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Events.Framework.Selection;

/// <summary>One event on offer. The view sets <see cref="selected"/> before it runs "select" or "deselect".</summary>
public sealed class EventSelectionItemContext : DataContext
{
    public EventSelectionItemContext(GameEventType type, EventSelectionContext owner)
    {
        (eventType, selected, infoPanel) = (type, false, false);
        this["info"] = () => owner.showInfo(this);
        this["select"] = () => owner.select(this);
        this["deselect"] = () => owner.deselect(this);
    }

    public GameEventType eventType { get => getValue<GameEventType>(); private set => setValue(value); }

    public bool selected { get => getValue<bool>(); set => setValue(value); }

    public bool infoPanel { get => getValue<bool>(); set => setValue(value); }
}
