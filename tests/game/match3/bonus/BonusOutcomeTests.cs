using Velmora.Game.Match3.Bonus.Patterns;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Tests.Game.Match3.Model;
using Xunit;

namespace Velmora.Tests.Game.Match3.Bonus;

public class BonusOutcomeTests
{
    /// <summary>Long enough for every chain on a small field.</summary>
    private const double LONG = 12;

    /// <summary>No two neighbours are alike, so nothing but the bonus clears a cell.</summary>
    private static readonly string[] _plain =
    [
        "RYBGMPRYB",
        "BGMPRYBGM",
        "MPRYBGMPR",
        "RYBGMPRYB",
        "BGMPRYBGM",
        "MPRYBGMPR",
        "RYBGMPRYB",
        "BGMPRYBGM",
        "MPRYBGMPR",
    ];

    [Theory]
    [InlineData('b', 4, 4, "111111111/111111111/111...111/11.....11/11.....11/11.....11/111...111/111111111/111111111")]
    [InlineData('b', 0, 0, "...111111/...111111/..1111111/111111111/111111111/111111111/111111111/111111111/111111111")]
    [InlineData('h', 2, 1, "111111111/........./111111111/111111111/111111111/111111111/111111111/111111111/111111111")]
    [InlineData('v', 8, 3, "11111111./11111111./11111111./11111111./11111111./11111111./11111111./11111111./11111111.")]
    public void tappedBonusClearsItsArea(char bonus, int x, int y, string expected)
    {
        var field = new BonusField(with((bonus, x, y)));
        field.tap(x, y);
        field.run(3);
        Assert.Equal(expected, shape(field));
        Assert.True(field.isAtRest);
    }

    [Theory]
    [InlineData('h', 1, 0)]
    [InlineData('v', 0, 1)]
    public void aRocketThatAGliderCarriesKeepsItsDirection(char rocket, int emptyRows, int emptyColumns)
    {
        var field = new BonusField(with(('g', 4, 4), (rocket, 5, 4)));
        field.swap((4, 4), (5, 4));
        field.run(LONG);
        var lines = Enumerable.Range(0, 9).ToList();
        Assert.Equal((emptyRows, emptyColumns),
            (lines.Count(y => lines.TrueForAll(x => !field[x, y].hasEntity())),
                lines.Count(x => lines.TrueForAll(y => !field[x, y].hasEntity()))));
    }

    [Fact]
    public void aRocketThatAGliderCarriesBreaksTheWallsInItsWay()
    {
        var level = new Elements.DrawnLevel("remove WOOD_BOX", "g v G Y M", "Y P R #3 P", "R R B M_ G", "B G Y ^P R");
        level.swipe(0, 0, (1, 0));
        level.run(4);
        Assert.False(CommonUseMethods.isWallOnPath(level[3, 2], level[3, 3]));
    }

    [Fact]
    public void theShapeOfTwoBombsHasItsMiddle()
    {
        var cell = new BonusField(with(('b', 4, 4)))[4, 4];
        cell.entity!.doubleBonusType = DoubleBonusTypes.BOMB_BOMB;
        var places = new SuperExplosionPattern().getPatternCoords(cell);
        Assert.Equal((37, true), (places.Distinct().Count(), places.Contains((4, 4))));
    }

    [Theory]
    [InlineData("hv", "1111.1111/1111.1111/1111.1111/1111.1111/........./1111.1111/1111.1111/1111.1111/1111.1111")]
    [InlineData("bb", "111111111/111...111/11.....11/1.......1/1.......1/1.......1/11.....11/111...111/111111111")]
    [InlineData("bh", "111...111/111...111/111...111/........./........./........./111...111/111...111/111...111")]
    [InlineData("vb", "111...111/111...111/111...111/........./........./........./111...111/111...111/111...111")]
    [InlineData("rr", "........./........./........./........./........./........./........./........./.........")]
    public void swappedBonusesClearTheirAreaTogether(string pair, string expected)
    {
        var field = new BonusField(with((pair[0], 3, 4), (pair[1], 4, 4)));
        field.swap((3, 4), (4, 4));
        field.run(5);
        Assert.Equal(expected, shape(field));
        Assert.True(field.isAtRest);
    }

    /// <summary>Every pair in both directions, in the middle of more bonuses and at the edge.</summary>
    [Fact]
    public void everyPairGoesOffAndTheFieldComesToRest()
    {
        foreach (var first in "vhgbr")
            foreach (var second in "vhgbr")
                foreach (var (x, y) in new[] { (3, 4), (0, 0), (7, 8) })
                {
                    var field = new BonusField(with(('h', 1, 2), ('g', 6, 2), ('b', 6, 6), ('r', 2, 6), (first, x, y), (second, x + 1, y)));
                    field.swap((x, y), (x + 1, y));
                    field.run(LONG);
                    Assert.True(field.isAtRest, $"{first}{second} at ({x},{y}) does not end:\n{string.Join('\n', field.drawing)}");
                    Assert.Equal(0, field.model.activeBonusCounter);
                    Assert.False(field[x, y].hasBonus() || field[x + 1, y].hasBonus(), $"{first}{second} at ({x},{y}) leaves a bonus");
                    Assert.DoesNotContain(field.model.getAllCells(), cell => cell.entity?.entityType == EntityTypes.NONE);
                }
    }

    [Fact]
    public void rainbowTakesTheColorThatItWasSwappedWith()
    {
        var field = new BonusField(with(('r', 4, 4)));
        var color = field[5, 4].entity!.gemColor;
        var others = field.model.getAllCells().Count(cell => cell.entity!.gemColor is not GemColors.NONE && cell.entity.gemColor != color);
        field.swap((4, 4), (5, 4));
        field.run(3);
        Assert.DoesNotContain(field.model.getAllCells(), cell => cell.entity?.gemColor == color);
        Assert.Equal(others, field.model.getAllCells().Count(cell => cell.hasEntity()));
    }

    /// <summary>The piece that goes down matches there. Those three were the last red ones in the second field.</summary>
    [Theory]
    [InlineData('R', "Y.B./...G/BGYP")]
    [InlineData('Y', "..B./...G/BG.P")]
    public void aRainbowLeavesAloneWhatItsSwapHasMatched(char last, string expected)
    {
        var field = new BonusField("YRB" + last, "RrRG", "BGYP");
        field.swap((1, 1), (1, 0));
        field.run(1);
        Assert.All([field[0, 1], field[1, 1], field[2, 1]],
            static cell => Assert.False(cell.hasEntity() || cell.getBlockStatus(BlockPurpose.FALLING)));

        field.run(3);
        Assert.Equal(expected, string.Join('/', field.drawing));
    }

    /// <summary>A nut that counted twice would end its goal while another is left.</summary>
    [Fact]
    public void aNutThatARainbowAndABlastTakeInOneMomentCountsOnce()
    {
        var level = new Elements.DrawnLevel("remove NUT", "r n - Y - n2 - v");
        level.controller.bonusDamageMonitor!.onCellAboutToBeDamaged += (_, _, _) =>
        {
            if (!level[0, 0].entity.isDestroyed())
                level[0, 0].destroyEntity();
        };
        level.swipe(0, 0, (1, 0));
        level.rest();
        Assert.Equal((1, 1), (level.count(static cell => cell.hasNut()), level.goal.getTargetCount()));
    }

    /// <summary>The swap that has made it pushed a red piece aside. By now most pieces are blue.</summary>
    [Fact]
    public void aRainbowThatABlastSetsOffTakesTheMostFrequentColour()
    {
        var field = new BonusField("YYRYY", "BGYGB", "GBvBG", "RBGBP");
        field.swap((2, 1), (2, 0));
        field.run(2);
        Assert.True(field[2, 0].hasBonusOfType(BonusTypes.RAINBOW));

        field.tap(2, 2);
        field.run(4);
        Assert.Equal([".....", ".G.G.", "G...G", "R...P"], field.drawing);
    }

    /// <summary>A rocket was swapped there with a red piece, and has gone off. By now most pieces are blue.</summary>
    [Fact]
    public void aRainbowThatABlastSetsOffKnowsNothingOfSwapsThatWereNotItsOwn()
    {
        var field = new BonusField("hR...", "RGBYB", "YPGBR", "BvRYP");
        field.swap((0, 0), (1, 0));
        field.run(3);
        field[1, 0].entity = FieldSketch.piece(field.model, EntityTypes.BONUS, (int)BonusTypes.RAINBOW);

        field.tap(1, 3);
        field.run(4);
        Assert.Equal([".....", "R..Y.", "Y.G.R", "..RYP"], field.drawing);
    }

    [Fact]
    public void struckBonusGoesOffWhereItStands()
    {
        var field = new BonusField(with(('b', 1, 4), ('v', 3, 4), ('h', 3, 8)));
        field.tap(1, 4);
        field.run(0.1);
        Assert.False(field[1, 4].hasEntity());
        Assert.False(field[3, 4].entity!.isBonusActive);
        field.run(3);
        Assert.All(field.model.getColumn(3), cell => Assert.False(cell.hasEntity()));
        Assert.All(field.model.getRow(8), cell => Assert.False(cell.hasEntity()));
    }

    private static string[] with(params (char letter, int x, int y)[] bonuses)
    {
        var rows = _plain.Select(row => row.ToCharArray()).ToArray();
        foreach (var (letter, x, y) in bonuses)
            rows[y][x] = letter;
        return [.. rows.Select(row => new string(row))];
    }

    private static string shape(BonusField field) =>
        string.Join('/', field.drawing.Select(row => string.Concat(row.Select(letter => letter == '.' ? '.' : '1'))));
}
