using Velmora.Engine;
using Velmora.Game.Content.Configs;
using Velmora.Game.Rooms.Screens.Story.Actions;

namespace Velmora.Check;

/// <summary>Holds that a story names only things, arrows and texts that there are, and that its ways lead on.</summary>
public sealed class StoryCheck
{
    private readonly LocalizationConfig _texts = new EmbeddedConfigProvider().getConfig<LocalizationConfig>();

    /// <summary>Has that check ask it of every story that it meets.</summary>
    public StoryCheck(AssetCheck check) =>
        check.ask<StoryMachine>(machine => findProblems(machine).ToList() is [_, ..] problems
            ? "story: " + string.Join("; ", problems)
            : null);

    /// <summary>The ids and names of the boxes and furniture of the room whose story is checked next.</summary>
    public HashSet<string> things { get; set; } = [];

    public IEnumerable<string> findProblems(StoryMachine machine) => StoryWays.findProblems(machine).Concat(
        from state in machine.states
        from action in state.actions.OfType<INamesContent>()
        from problem in findProblems(action)
        select $"{state.name}: {action.GetType().Name}: {problem}");

    private IEnumerable<string> findProblems(INamesContent action) =>
        action.things.Where(thing => !things.Contains(thing)).Select(static thing => $"the room has no {thing}")
            .Concat(action.texts.Where(key => key.Length > 0 && !_texts.hasString(key)).Select(static key => $"there is no text {key}"))
            .Append(action.problem).OfType<string>();
}
