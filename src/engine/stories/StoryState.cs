namespace Velmora.Engine;

/// <summary>A stretch of a story: actions one after the other, and the ways on from here.</summary>
public sealed class StoryState
{
    /// <summary>Its name in the machine.</summary>
    [Field] public string name = "";

    /// <summary>The state that follows when all actions have finished.</summary>
    [Field] public string then = "";

    /// <summary>Where events lead, each as "event: State".</summary>
    [Field] public List<string> on = [];

    /// <summary>The story ends here on purpose.</summary>
    [Field] public bool final;

    /// <summary>What happens.</summary>
    [Field, Content] public List<StoryAction> actions = [];

    /// <summary>The action that began last; -1 before the first.</summary>
    public int activeActionIndex { get; internal set; } = -1;

    /// <summary>The events that lead on, and where to.</summary>
    public IEnumerable<(string storyEvent, string state)> ways =>
        on.Select(static way => way.Split(':', 2, StringSplitOptions.TrimEntries))
            .Select(static way => (way[0], way.Length > 1 ? way[1] : ""));

    internal bool isFinished => activeActionIndex >= actions.Count - 1 && !actions.Exists(static action => action.isRunning);

    internal bool isNextActionDue =>
        activeActionIndex < actions.Count - 1
        && (activeActionIndex < 0 || actions[activeActionIndex] is { isRunning: false } or { alongside: true });

    /// <summary>Ends an action as if it had finished by itself.</summary>
    public void finishAction(int index) => actions[index].finish();

    internal string? targetOf(string storyEvent) => ways.FirstOrDefault(way => way.storyEvent == storyEvent).state;

    internal void leave()
    {
        foreach (var action in actions)
            action.stop();
    }
}
