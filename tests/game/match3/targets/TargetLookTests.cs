using Velmora.Engine;
using Velmora.Game.Match3.Targets;
using Xunit;
using static Velmora.Game.Match3.Targets.Target;

namespace Velmora.Tests.Game.Match3.Targets;

public class TargetLookTests
{
    private static Target[] collected =>
        [.. Enum.GetValues<CollectTypes>()[1..].Select(goal => new Target { type = Types.COLLECT, collectGoal = goal })];

    private static Target[] removed =>
        [.. Enum.GetValues<RemoveTypes>()[1..].Select(goal => new Target { type = Types.REMOVE, removeGoal = goal })];

    /// <summary>Both kinds of bottle share theirs, and that of a special item comes from the room.</summary>
    [Fact]
    public void everyGoalThatCanBeReachedHasAnIconOfItsOwn() => GameDriver.play(_ =>
    {
        var goals = collected.Concat(removed).Where(goal => goal.removeGoal != RemoveTypes.SPECIAL_ITEM).ToList();
        goals.AddRange([pie(5), pie(6)]);
        Assert.Equal([RemoveTypes.WINDOW, RemoveTypes.WALL],
            goals.Where(goal => goal.getView()?.info == null).Select(goal => goal.removeGoal));
        Assert.Distinct(goals.Select(goal => goal.getView()).OfType<Sprite>());
        return Task.CompletedTask;

        static Target pie(int colors) => new() { type = Types.REMOVE, removeGoal = RemoveTypes.PIE, colorLimit = colors };
    });

    [Fact]
    public void bonusesAndWhatIsOnlyBrokenDoNotFlyToThePanel()
    {
        Assert.Equal([CollectTypes.ROCKET, CollectTypes.BONUS, CollectTypes.JET, CollectTypes.BOMB, CollectTypes.RAINBOW],
            collected.Where(goal => !goal.canBeVisualizedAsFlownObject()).Select(goal => goal.collectGoal));
        Assert.Equal([RemoveTypes.HIDDEN_STATUE, RemoveTypes.TULIP, RemoveTypes.CAT, RemoveTypes.RING_BOX, RemoveTypes.SPECIAL_ITEM],
            removed.Where(goal => goal.canBeVisualizedAsFlownObject()).Select(goal => goal.removeGoal));
    }
}
