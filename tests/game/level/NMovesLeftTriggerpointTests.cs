using Velmora.Game.Level.Contexts;
using Velmora.Tests.Game.Match3;
using Velmora.Tests.Game.Match3.Model;
using Xunit;

namespace Velmora.Tests.Game.Level;

public class NMovesLeftTriggerpointTests
{
    [Fact]
    public void onlyAMoveThatIsSpentCounts()
    {
        var level = new FieldOnlyLevel(FieldSketch.build("R"));
        var heard = new List<int>();
        var point = new NMovesLeftTriggerpoint(5, level);
        point.fulfilled += heard.Add;
        foreach (var moves in new[] { 7, 5, 4, 5, 6 })
            level.levelHistory.setMovesCount(moves);
        Assert.Empty(heard);
        level.levelHistory.nextMoveStarted();
        Assert.Equal([5], heard);
        level.levelHistory.setMovesCount(6);
        point.stop();
        level.levelHistory.nextMoveStarted();
        Assert.Equal([5], heard);
    }
}
