using Velmora.Game.Core.Constants;

namespace Velmora.Game.Rooms.Scene;

/// <summary>What the room tells the state machines of its story.</summary>
public static class RoomStory
{
    /// <summary>The stored setting that, at 0, lets rooms be furnished without their stories.</summary>
    public const string SETTING = "StoryEnabled";

    public const string CURRENT_ITEM_ID = ApplicationConstants.FSM_GLOBAL_CURRENT_ITEM_ID;
    public const string BOUGHT_ITEM_ID = ApplicationConstants.FSM_GLOBAL_BOUGHT_ITEM_ID;
    public const string FIRST_TIME_OPENED = ApplicationConstants.FSM_GLOBAL_FIRST_TIME_OPENED;

    /// <summary>The state of a story with the first words in its room.</summary>
    private const string ARRIVAL = "Arrival";

    /// <summary>Tells all machines of the scene.</summary>
    public static void broadcast(string storyEvent) => RoomSceneManager.findInstance()?.get<StoryMachine>()?.broadcast(storyEvent);

    public static void setVariable(string name, string value) => StoryMachine.globals.set(name, value);

    public static void setVariable(string name, bool value) => StoryMachine.globals.set(name, value);

    /// <summary>Starts the story of a room, if it has one.</summary>
    public static void begin(SceneObject room) => room.get<StoryMachine>()?.enabled = isToldIn(room);

    /// <summary>Whether a room has a story, and the player wants to hear stories.</summary>
    public static bool isToldIn(SceneObject room) => room.get<StoryMachine>() != null && World.current.settings.getInt(SETTING, 1) != 0;

    /// <summary>Whether the two meet the player in the room itself. Where they don't, they introduce it before.</summary>
    public static bool greets(SceneObject room) => room.get<StoryMachine>()?.findState(ARRIVAL) != null;

    public static bool isTold(SceneObject room) => room.get<StoryMachine>() is { enabled: true };
}
