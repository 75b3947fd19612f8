using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Events.Framework.Selection;

/// <summary>Shows the face of the event that a value names. The faces bear the names of their events.</summary>
public sealed class BindOfferFace : BindValue<GameEventType>
{
    protected override void show(GameEventType value)
    {
        foreach (var one in LiveEvents.profiles)
            sceneObject.child(one.type.ToString())?.setActive(one.type == value);
    }
}
