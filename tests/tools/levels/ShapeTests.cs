using Velmora.Game.Match3.Model;
using Velmora.Tools.Levels.Composing;
using Xunit;

namespace Velmora.Tests.Tools.Levels;

public class ShapeTests
{
    private const string BOOT = """
        ooo---
        ooo---
        oooooo
        oooooo
        """;

    [Theory]
    [InlineData("""
        ---ooo
        ---ooo
        oooooo
        oooooo
        """, true)]
    [InlineData("""
        -------
        -ooo---
        -ooo---
        -oooooo
        -oooooo
        """, true)]
    [InlineData("""
        ooo---
        ooo---
        oooooo
        ooooo-
        """, true)]
    [InlineData("""
        oooooo
        oooooo
        oooooo
        oooooo
        """, false)]
    [InlineData("""
        --oo--
        --oo--
        oooooo
        oooooo
        """, false)]
    public void aShapeIsKnownInAMirrorElsewhereAndWithACellLess(string other, bool isLike)
    {
        Assert.Equal(isLike, read(BOOT).isLike(read(other)));
        Assert.Equal(isLike, read(other).isLike(read(BOOT)));
    }

    private static Shape read(string drawing) => new(drawing.ReplaceLineEndings("\n").Split('\n')
        .SelectMany(static (row, y) => row.Select((letter, x) => (letter, new GridPosition(x, y))))
        .Where(static cell => cell.letter == 'o').Select(static cell => cell.Item2));
}
