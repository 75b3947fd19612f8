using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Rooms.Screens.Selection;

/// <summary>Lets all in a group be pressed only while a flag is set, without changing how it looks.</summary>
public sealed class BindTakesTouches : BindValue<bool>
{
    protected override void show(bool value) => get<CanvasGroup>()!.blocksTouches = value;
}
