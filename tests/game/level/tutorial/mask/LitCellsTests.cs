using Velmora.Game.Level.Tutorial.Mask;
using Velmora.Game.Match3.Model;
using Xunit;
using static Velmora.Game.Level.Tutorial.Mask.TintCornerType;

namespace Velmora.Tests.Game.Level.Tutorial.Mask;

public class LitCellsTests
{
    [Theory]
    [InlineData("... .o. ...", 1, 1, UP_DOWN_RIGHT_LEFT)]
    [InlineData("... .o. ...", 0, 1, FULL)]
    [InlineData("... .o. ...", 0, 0, FULL)]
    [InlineData(".o. .o. ooo", 1, 0, RIGHT_LEFT_UP)]
    [InlineData(".o. .o. ooo", 1, 1, EMPTY)]
    [InlineData(".o. .o. ooo", 1, 2, EMPTY)]
    [InlineData(".o. .o. ooo", 0, 2, UP_DOWN_LEFT)]
    [InlineData(".o. .o. ooo", 2, 2, UP_DOWN_RIGHT)]
    [InlineData(".o. .o. ooo", 0, 1, INVERSE_RIGHT_DOWN)]
    [InlineData(".o. .o. ooo", 2, 1, INVERSE_LEFT_DOWN)]
    [InlineData("oo. oo. ...", 0, 0, LEFT_UP)]
    [InlineData("oo. oo. ...", 1, 0, RIGHT_UP)]
    [InlineData("oo. oo. ...", 0, 1, LEFT_DOWN)]
    [InlineData("oo. oo. ...", 1, 1, RIGHT_DOWN)]
    [InlineData("oo. oo. ...", 2, 1, FULL)]
    [InlineData("ooo o.o ooo", 1, 1, INVERSE_UP_DOWN_RIGHT_LEFT_FULL)]
    [InlineData("ooo o.o .oo", 1, 1, INVERSE_UP_DOWN_RIGHT_LEFT_EMPTY_DOWNLEFT)]
    [InlineData(".oo o.o ooo", 1, 1, INVERSE_UP_DOWN_RIGHT_LEFT_EMPTY_UPLEFT)]
    [InlineData("ooo o.o .o.", 1, 1, INVERSE_RIGHT_LEFT_UP)]
    [InlineData("oo. o.o .oo", 1, 1, INVERSE_LEFT_UP_RIGHT_DOWN)]
    [InlineData(".oo ..o .oo", 1, 1, INVERSE_UP_DOWN_RIGHT)]
    [InlineData("oo. ..o .oo", 1, 1, INVERSE_RIGHT_DOWN)]
    public void tilesFollowTheOutlineOfTheOpenCells(string field, int column, int row, TintCornerType expected)
    {
        var rows = field.Split(' ');
        var open = from y in Enumerable.Range(0, 3) from x in Enumerable.Range(0, 3) where rows[y][x] == 'o' select new GridPosition(x, y);
        var lit = new LitCells(open);
        Assert.Equal(expected, rows[row][column] == 'o' ? lit.openTile((column, row)) : lit.darkTile((column, row)));
    }
}
