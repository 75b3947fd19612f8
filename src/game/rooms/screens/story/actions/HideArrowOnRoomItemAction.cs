using Velmora.Game.Rooms.Scene.Items;

namespace Velmora.Game.Rooms.Screens.Story.Actions;

/// <summary>Takes the arrow from a piece of furniture.</summary>
public sealed class HideArrowOnRoomItemAction : InstantAction
{
    protected override void act() => RoomItemHighlighter.ifAvailable(static highlighter => highlighter.hidePreviouslyShownArrow());
}
