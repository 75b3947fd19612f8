namespace Velmora.Spare.Rooms;

/// <summary>
/// Leaves so much room at both ends of a row that its first and its last entry can stand in the middle. No template has
/// it today.
/// </summary>
public sealed class PaddingCalculateComponent : Component
{
    [Field] private Transform _viewport = null!;
    [Field] private Transform _content = null!;
    [Field] private HorizontalGroup _horizontalLayoutGroup = null!;

    protected override void onFrame()
    {
        if (_content.childCount == 0)
            return;
        var side = (int)_viewport.rect.width / 2 - (int)_content.child(_content.childCount - 1).rect.width / 2;
        _horizontalLayoutGroup.padding = _horizontalLayoutGroup.padding with { left = side, right = side };
    }
}
