using Velmora.Game.Content;
using Velmora.Game.Core.Json;
using Velmora.Game.Match3.Model;
using Velmora.Tools.Levels;
using Xunit;

namespace Velmora.Tests.Tools;

public class LevelDrawingTests
{
    /// <summary>What a designer draws, changes and reads back loses nothing of the level.</summary>
    [Fact]
    public void everyLevelSurvivesItsDrawing()
    {
        foreach (var path in Directory.GetFiles(Path.Combine(BuiltInContent.root, "Data/Levels"), "*.json"))
        {
            var level = LevelText.read(path);
            var copy = new LevelVO();
            LevelDrawing.read(LevelDrawing.draw(level.data!), copy);
            Assert.Equal(File.ReadAllText(path),
                LevelText.write(new LevelContainerVO { level = level.level, version = level.version, data = copy }));
        }
    }

    [Fact]
    public void everyLetterIsReadBackFromTheFileThatItMakes()
    {
        const string drawing = """
            moves 9
            colors 6
            complexity hard
            cookies 9 2
            ice 7
            double-ice 11
            collect INGREDIENT_2 5 2
            remove CAT_BUSH

            ]1  /V(4) A(NUTS_2,3) A   '   @   S(2x3)=2 XT3
            U   H3    F3(2)       F   Q   D12 E(7)     ZR12(2x3)
            [1  &2(3) L*2(b,h|v)  ,;  K4  W2  :"2OC    JB(3c2,2b,~2,4R,q3)
            i2  qG3~  k+2         o2  e3  y   *_<      utw3
            """;
        var level = new LevelVO();
        LevelDrawing.read(drawing, level);
        var file = LevelText.write(new LevelContainerVO { data = level });
        Assert.Equal(drawing, LevelDrawing.draw(JsonMapper.read<LevelContainerVO>(file).data!));
    }

    [Theory]
    [InlineData("moves 9\n\nS")]
    [InlineData("moves 9\n\nL2")]
    [InlineData("moves 9\n\nJR(2k)")]
    [InlineData("moves 9\n\n[1 [1")]
    [InlineData("remove NOTHING\n\n.")]
    [InlineData("moves 9\n\nx")]
    [InlineData("steps 9\n\n.")]
    public void whatStandsForNothingIsRefused(string drawing) =>
        Assert.Throws<FormatException>(() => LevelDrawing.read(drawing, new LevelVO()));
}
