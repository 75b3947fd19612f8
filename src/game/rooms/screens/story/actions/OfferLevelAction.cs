namespace Velmora.Game.Rooms.Screens.Story.Actions;

/// <summary>Offers the next level, as the button Play does.</summary>
public sealed class OfferLevelAction : InstantAction
{
    protected override void act() => RoomScreens.model.runCommand("gotoGame");
}
