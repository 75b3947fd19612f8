using Velmora.Game.Events.Framework.Screens;
using Velmora.Game.Ui.Binding.Lists;

namespace Velmora.Game.Events.Stars.Screens;

/// <summary>Opens a leaderboard at the player's row, and follows that row while the list is not the player's to scroll.</summary>
public sealed class OwnRowInSight : Component
{
    [Field] private AbstractBindList _list = null!;
    [Field] private ScrollView _scroll = null!;

    private bool _hasJustOpened;

    protected override void onEnabled() => _hasJustOpened = true;

    protected override void onAfterFrame()
    {
        if ((_hasJustOpened || !_scroll.enabled) && _list.findOwnRow() is { } row)
            center(row);
        _hasJustOpened = false;
    }

    private void center(Transform row)
    {
        var (content, window) = (_list.transform.worldRect, _list.transform.parent!.worldRect);
        var fromFoot = row.worldRect.center.Y - content.center.Y + (content.height - window.height) / 2;
        if (content.height > window.height)
            _scroll.verticalPosition = Math.Clamp(fromFoot / (content.height - window.height), 0, 1);
    }
}
