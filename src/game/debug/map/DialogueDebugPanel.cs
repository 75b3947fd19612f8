using Velmora.Game.Events.Flows;
using Velmora.Game.Rooms.Scene;
using Velmora.Game.Rooms.Screens.Story;
using static Velmora.Game.Debug.DebugActions;

namespace Velmora.Game.Debug.Map;

/// <summary>Plays any part of the story of the room that stands in the scene.</summary>
public sealed class DialogueDebugPanel : Component
{
    [Field] private Label _currentStateName = null!;

    private List<StoryState> _states = [];
    private int _currStInd;
    private int _currActionIndex;

    /// <summary>That of the scene, also while it is hidden; null for players.</summary>
    public static DialogueDebugPanel? find() => World.current.find<DialogueDebugPanel>(includeInactive: true);

    private static StoryMachine? story => RoomPrefab.find()?.get<StoryMachine>();

    public void show() => sceneObject.setActive(true);

    public void next() => choose(_currStInd + 1);

    public void previous() => choose(_currStInd - 1);

    /// <summary>The first press begins the state, each further one goes on with its next action.</summary>
    public void play()
    {
        if (story is not { } machine || _states.Count == 0 || _currActionIndex >= _states[_currStInd].actions.Count)
            return;
        machine.enabled = true;
        machine.setState(_states[_currStInd].name, _currActionIndex++);
    }

    /// <summary>Ends what plays. The story then waits where it begins.</summary>
    public void close()
    {
        if (story is { activeState: not null } machine)
            machine.setState(machine.states[0].name);
        popups.hideIfOpen<StoryDialogPopup>();
        sceneObject.setActive(false);
    }

    protected override void onEnabled()
    {
        _states = story?.states.FindAll(static state => state.actions.Count > 0) ?? [];
        choose(0);
    }

    private void choose(int index)
    {
        _currActionIndex = 0;
        _currStInd = Math.Clamp(index, 0, Math.Max(0, _states.Count - 1));
        _currentStateName.text = _states.Count == 0
            ? "This room tells no story"
            : $"{_currStInd + 1} of {_states.Count}: {_states[_currStInd].name}";
    }
}
