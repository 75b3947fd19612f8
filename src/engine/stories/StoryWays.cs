/*
 * Walks a story's states and yields a line of text for each flaw in how they join, without
 * changing the machine. The names and the set of reached states are gathered first, then each
 * state is held against both. The check runs only as the result is enumerated.
 */
namespace Velmora.Engine;

/// <summary>Checks that the ways of a story hold together.</summary>
public static class StoryWays
{
    /// <summary>One line for each way that leads nowhere, and each state that nothing leaves or nothing reaches.</summary>
    public static IEnumerable<string> findProblems(StoryMachine machine)
    {
        var names = machine.states.ConvertAll(static state => state.name);
        // The first name counts as reached because the machine begins there. A state that leads
        // only to itself counts too.
        var reached = names.Take(1).Concat(machine.states.SelectMany(targetsOf)).ToHashSet();
        foreach (var twice in names.GroupBy(static name => name).Where(static same => same.Count() > 1))
            yield return $"there are two states {twice.Key}";
        foreach (var state in machine.states)
        {
            foreach (var target in targetsOf(state).Where(target => !names.Contains(target)))
                yield return $"{state.name} leads to {target}, but there is no such state{Guess.hint(target, names)}";
            if (!state.final && !targetsOf(state).Any())
                yield return $"nothing leaves the state {state.name}; give it then, on or final";
            if (!reached.Contains(state.name))
                yield return $"nothing leads to the state {state.name}";
        }
    }

    /// <summary>
    /// An action's own event may name a state directly, so sent events without a way here count as
    /// targets.
    /// </summary>
    private static IEnumerable<string> targetsOf(StoryState state) => state.ways.Select(static way => way.state)
        .Concat(state.actions.SelectMany(static action => action.sentEvents).Where(sent => state.targetOf(sent) == null))
        .Concat(state.then.Length > 0 ? [state.then] : []);
}
