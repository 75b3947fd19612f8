namespace Velmora.Game.Rooms.Screens.Story.Actions;

/// <summary>Sends an event to all stories of the scene, with the facts of room and home as they are now.</summary>
public sealed class Tell : InstantAction
{
    [Field] private string _event = "";

    protected override void act() => RoomFacts.tell(_event);
}
