using Velmora.Game.Rooms.Scene;

namespace Velmora.Game.Rooms.Screens.Story.Actions;

/// <summary>
/// Sends the event that belongs to the first value which a variable holds. Without a list of events, each value is its own.
/// </summary>
public sealed class RoomItemsSwitch : StoryAction, INamesContent
{
    [Field] private string _roomIdVariable = "";
    [Field] private List<string> _compareTo = [];
    [Field] private List<string> _sendEvent = [];
    [Field] private bool _everyFrame;

    public IEnumerable<string> things => _roomIdVariable is RoomStory.BOUGHT_ITEM_ID or RoomStory.CURRENT_ITEM_ID ? _compareTo : [];

    public string? problem => events.Count == _compareTo.Count ? null : "it needs one event for each value";

    public override IEnumerable<string> sentEvents => events;

    private List<string> events => _sendEvent.Count > 0 ? _sendEvent : _compareTo;

    protected override void onEnter()
    {
        onFrame();
        if (!_everyFrame)
            finish();
    }

    protected override void onFrame()
    {
        var value = machine.variablesOf(_roomIdVariable).getText(_roomIdVariable);
        if (_compareTo.FindIndex(candidate => candidate == value || StoryThings.idOf(candidate) == value) is >= 0 and var match)
            send(events[match]);
    }
}
