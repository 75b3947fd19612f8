using Velmora.Game.App.Session;
using Velmora.Game.Content.Localization;
using Velmora.Game.Rooms.Scene;
using Velmora.Game.Rooms.Scene.Data;
using Velmora.Game.Rooms.Screens.Rating;

namespace Velmora.Game.Rooms.Screens.Story.Actions;

/// <summary>Asks for stars for the room, and branches on whether they were many or few. The popup stays.</summary>
public sealed class ShowRoomRatePopupAction : StoryAction, INamesContent
{
    public const int LOW_RATING = 3;

    [Field] private string _highRatingEvent = "";
    [Field] private string _lowRatingEvent = "";

    public string? problem => _highRatingEvent.Length > 0 && _lowRatingEvent.Length > 0
        ? null
        : "Low or High rating events are not set in ShowRoomRatePopupAction.";

    public override IEnumerable<string> sentEvents => problem == null ? [_highRatingEvent, _lowRatingEvent] : [];

    protected override void onEnter()
    {
        var rooms = RoomScreens.config<RoomsConfig>();
        var room = rooms.getRoomByAssetID(RoomSceneManager.findInstance()!.roomDataManager.getRoomAssetID())
            ?? rooms.getRoom(GameSession.service<IRoomsProgression>().getCurrentRoomId())!;
        var popup = RoomScreens.popups.showPopup<RoomRatePopup>()!;
        popup.initialize(room.header, room.id, GameSession.service<ILocalizationManager>());
        popup.onRated += onRateComplete;
        afterwards(() => popup.onRated -= onRateComplete);
    }

    private void onRateComplete(int rating)
    {
        if (problem != null)
            Log.error(problem);
        else
            send(rating > LOW_RATING ? _highRatingEvent : _lowRatingEvent);
        finish();
    }
}
