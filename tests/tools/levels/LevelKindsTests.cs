using Velmora.Game.Match3.Model;
using Velmora.Tools.Levels;
using Velmora.Tools.Levels.Composing;
using Xunit;

namespace Velmora.Tests.Tools.Levels;

public class LevelKindsTests
{
    /// <summary>A basket lies on four cells, and where birds land nobody sees anything.</summary>
    [Fact]
    public void aFieldIsAsFullAsAPlayerSeesIt()
    {
        var level = new LevelVO();
        LevelDrawing.read("moves 20\nremove BASKET\ncollect RED_GEM 9\n\nU . . .\n. . # R~\n. B . ;", level);

        Assert.Equal(0.5, LevelKinds.fullnessOf(level));
        Assert.Equal(5, LevelKinds.countThings(level));
    }
}
