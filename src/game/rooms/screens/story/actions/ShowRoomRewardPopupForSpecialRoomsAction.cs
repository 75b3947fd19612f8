namespace Velmora.Game.Rooms.Screens.Story.Actions;

/// <summary>Stands where a room without a gift would present one.</summary>
public sealed class ShowRoomRewardPopupForSpecialRoomsAction : StoryAction
{
    protected override void onEnter() => finish();
}
