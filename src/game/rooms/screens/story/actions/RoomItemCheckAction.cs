namespace Velmora.Game.Rooms.Screens.Story.Actions;

/// <summary>Sends an event when a variable holds a certain thing, and else lets the state go on.</summary>
public abstract class RoomItemCheckAction(string variable) : InstantAction, INamesContent
{
    [Field] private string _itemIdToCompare = "";
    [Field] private string _fsmEvent = "";

    public IEnumerable<string> things => [_itemIdToCompare];

    public override IEnumerable<string> sentEvents => _fsmEvent.Length > 0 ? [_fsmEvent] : [];

    protected override void act()
    {
        if (_fsmEvent.Length > 0 && StoryMachine.globals.getText(variable) == StoryThings.idOf(_itemIdToCompare))
            send(_fsmEvent);
    }
}
