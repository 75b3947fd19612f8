/*
 * Checks the command runner of a drawn level through its typed calls, which take a kind, and its
 * untyped ones, which take a bare command type and any object. Answers come back through a
 * callback and through onCommandComplete. Wrong use shows as an exception that names the culprit,
 * except for some data that is simply answered with false.
 */
using System.Reflection;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Matching.Hints;
using Velmora.Game.Match3.Model;
using Velmora.Tests.Game.Match3.Elements;
using Xunit;

namespace Velmora.Tests.Game.Match3.Engine;

/// <summary>Who runs a command gets its answer, or hears at once what is wrong.</summary>
public sealed class CommandRunnerTests
{
    private readonly DrawnLevel _level = new("", "R Y B G M P", "B G M P R Y");

    private CommandRunner commands => _level.controller.commandRunner;

    [Fact]
    public void aLevelHasEveryCommandThatCanBeRun() => Assert.All(
        typeof(CommandKinds).GetFields(BindingFlags.Public | BindingFlags.Static),
        kind =>
            Assert.True(commands.hasCommand(Enum.Parse<CommandTypes>(kind.Name)), $"{kind.Name} is missing in {nameof(LevelCommands)}"));

    [Fact]
    public void aMissingCommandOrOneOfAnotherKindIsNamed()
    {
        var missing = new CommandKind<Nothing, bool>(CommandTypes.CALCULATE_DAMAGE);
        Assert.Contains("CALCULATE_DAMAGE", Assert.Throws<InvalidOperationException>(() => commands.runCommand(missing)).Message,
            StringComparison.Ordinal);

        var absent = Assert.Throws<InvalidOperationException>(commands.getCommand<ParseLevelConfigCommand>);
        Assert.Contains("ParseLevelConfigCommand", absent.Message, StringComparison.Ordinal);

        // Once a command stands under the type, the same kind runs. A kind that takes a Cell still
        // fails, as the registered command takes no data.
        commands.createAndInitCommand<SearchMatchesCommand>(CommandTypes.CALCULATE_DAMAGE);
        commands.runCommand(missing);
        var other = new CommandKind<Cell, bool>(CommandTypes.CALCULATE_DAMAGE);
        Assert.Contains("SearchMatchesCommand",
            Assert.Throws<InvalidOperationException>(() => commands.runCommand(other, _level[0, 0])).Message, StringComparison.Ordinal);
    }

    [Fact]
    public void nothingRunsOnceTheLevelIsTakenDown()
    {
        _level.controller.endLevel();
        // The call must return quietly: neither an exception nor an answer is allowed.
        commands.runCommand(CommandKinds.SEARCH_MATCHES, static _ => Assert.Fail("A level that has ended has answered."));
    }

    [Fact]
    public void aCommandAlsoTakesDataWithoutAType()
    {
        var answers = new List<object?>();
        commands.onCommandComplete += (type, answer) => answers.Add((type, answer));

        commands.runCommand(CommandTypes.SEARCH_MATCHES, answers.Add);
        commands.runCommand(CommandTypes.P_SWITCH_ENTITIES, "no cells", answers.Add);
        commands.runCommand(CommandKinds.P_CHECK_GAMEFIELD_STABLE_AND_FILLED);
        commands.runCommand(CommandTypes.CALCULATE_DAMAGE, answers.Add);

        var hasMove = _level.controller.commandFlowController.searchMatchesCommandTest();
        // The callback hears an answer before the event does. The swap given a string answers
        // false and raises no event, and the check run without a callback shows only as an event
        // with null.
        Assert.Equal([hasMove, (CommandTypes.SEARCH_MATCHES, (object?)hasMove), false,
            (CommandTypes.P_CHECK_GAMEFIELD_STABLE_AND_FILLED, (object?)null)], answers.Take(4));
        // Unlike the swap, the hammer throws on data of the wrong type, and the message names the
        // type it wants.
        Assert.Contains("Cell",
            Assert.Throws<ArgumentException>(() => commands.runCommand(CommandTypes.USE_HAMMER, "no cell", null)).Message,
            StringComparison.Ordinal);
    }
}
