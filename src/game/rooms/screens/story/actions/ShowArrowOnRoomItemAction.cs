using Velmora.Game.Rooms.Scene.Items;

namespace Velmora.Game.Rooms.Screens.Story.Actions;

/// <summary>Points at a piece of furniture.</summary>
public sealed class ShowArrowOnRoomItemAction : InstantAction, INamesContent
{
    [Field] private string _itemToShowArrow = "";
    [Field] private ArrowDirection _arrowDirection = ArrowDirection.BOTTOM;
    [Field] private float _distance;

    public IEnumerable<string> things => [_itemToShowArrow];

    protected override void act() =>
        RoomItemHighlighter.ifAvailable(highlighter =>
            highlighter.showArrowOnItem(StoryThings.idOf(_itemToShowArrow), _arrowDirection, _distance));
}
