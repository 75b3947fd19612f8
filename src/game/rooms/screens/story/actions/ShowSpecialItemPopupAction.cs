using Velmora.Game.Rooms.Screens.Special;

namespace Velmora.Game.Rooms.Screens.Story.Actions;

/// <summary>Shows the favourites of the room.</summary>
public sealed class ShowSpecialItemPopupAction : StoryAction
{
    [Field] private bool _waitClick;

    protected override void onEnter()
    {
        RoomScreens.model.getContext<SpecialItemsPopupContext>(SpecialItemsPopupContext.NAME)!.fillContextData();
        var popup = RoomScreens.popups.showPopup<SpecialItemsPopup>()!;
        if (_waitClick)
            listen(popup.touchZone.click, finish);
        else
            finish();
    }
}
