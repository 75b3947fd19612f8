using Velmora.Game.Ui.Binding.Lists;

namespace Velmora.Game.Events.Framework.Screens;

/// <summary>Shows a copy of the player's row at the foot of a leaderboard, while the row itself lies further down.</summary>
public sealed class PinnedRow : Component
{
    [Field] private AbstractBindList _list = null!;
    [Field] private ScrollView _scroll = null!;
    [Field] private SceneObject _copy = null!;

    protected override void onEnabled() => _scroll.verticalPosition = 1;

    protected override void onAfterFrame() =>
        _copy.setActive(_list.findOwnRow() is { } row && row.worldRect.center.Y < _copy.transform.worldRect.center.Y - 0.01f);
}
