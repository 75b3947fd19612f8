using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Events.Framework.Hub;

/// <summary>Shows the row of each event in which a won level brings something. The rows bear the names of their events.</summary>
public sealed class BindEarnRows : BindView
{
    [Field] private SceneObject _rows = null!;

    public override void init()
    {
        letGo();
        foreach (var one in LiveEvents.profiles)
            if (_rows.child(one.type.ToString()) is { } row)
                follow<bool>($".{EventsIconHandler.NAME}.{one.iconName}.earns", row.setActive);
    }
}
