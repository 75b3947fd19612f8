/*
 * Checks the record that a level keeps of its moves, winnings, spreading layers, changed cells and
 * swaps. The tests call the history directly, with no level running, and take cells from a field
 * of one row only where a cell is needed. Moves are driven by nextMoveStarted, which lowers the
 * count and raises the index that starts at -1.
 */
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Matching;
using Velmora.Game.Match3.Model;
using Velmora.Tests.Game.Match3.Model;
using Xunit;

namespace Velmora.Tests.Game.Match3.Engine;

public class LevelHistoryTests
{
    private readonly LevelModel _model = FieldSketch.build("RYB");
    private readonly LevelHistory _history = new();

    /// <summary>The room gives them, which may be another than the one in which the level was played.</summary>
    [Fact]
    public void whatWasWonOutlastsTheField()
    {
        _history.chestRewards = [3, 4];
        _history.crystalsAward = 12;
        _history.leaveField();
        Assert.Equal([3, 4], _history.chestRewards);
        Assert.Equal(12, _history.crystalsAward);
    }

    [Fact]
    public void movesAreToldButThoseOfAPieceAreNot()
    {
        var told = new List<(int count, int move)>();
        _history.onChangeCountOfMoves += count => told.Add((count, _history.currentMoveIndex));

        _history.setMovesCount(3);
        _history.setMovesCount(3);
        _history.nextMoveStarted();
        _history.addMoreMoves(0);
        _history.addMoreMovesByAdditionalMovesEntity(2);
        _history.addMoreMoves(5);

        // Setting 3 again and adding 0 tell nothing. The start of a move tells 2 while the index
        // is still -1. The piece's 2 moves are added silently, so the last call tells 2 + 2 + 5 =
        // 9.
        Assert.Equal([(3, -1), (2, -1), (9, 0)], told);
    }

    [Fact]
    public void layersSpreadAfterMovesThatLeftThemAlone()
    {
        _history.onWallpaperWasDamaged(_model.getCell(0, 0)!);
        _history.nextMoveStarted();
        _history.nextMoveStarted();
        _history.onWallpaperWasDamaged(_model.getCell(0, 0)!);
        _history.nextMoveStarted();
        // Three moves start. The first damage falls before any of them and costs nothing, the
        // second falls in the middle move, so wallpaper counts 2 and the untouched oil 3.
        Assert.Equal((2, 3), (_history.getWallpaperCounterToSpawn(), _history.getOilCounterToSpawn()));

        _history.resetWallpaperMoveData();
        _history.nextMoveStarted();
        Assert.Equal((1, 4), (_history.getWallpaperCounterToSpawn(), _history.getOilCounterToSpawn()));
    }

    [Fact]
    public void changedCellsAreThoseSinceTheLastLook()
    {
        var state = _history.gamefieldStateHistory;
        var (first, second) = (_model.getCell(0, 0)!, _model.getCell(1, 0)!);
        // The first look has nothing to compare with, so it reports no change.
        look();
        Assert.Empty(state.getListUpdatedCells());

        (first.entity, second.entity) = (second.entity, first.entity);
        look();
        Assert.Equal([(0, 0), (1, 0)], state.getListUpdatedCells().Select(at => (at.x, at.y)));

        look();
        Assert.Empty(state.getListUpdatedCells());

        void look() => state.rememberAndCompareFieldState(_model.getAllCells());
    }

    [Fact]
    public void swapsAreForgottenWithTheirMatch()
    {
        var swaps = _history.switchHistory;
        var (a, b, c) = (_model.getCell(0, 0)!, _model.getCell(1, 0)!, _model.getCell(2, 0)!);
        swaps.addSwitchPair(a, b);
        swaps.addSwitchPair(a, b);
        swaps.addSwitchPair(c, null);

        swaps.removePair(new SwitchPair(a, b));
        // Left are one pair of a and b, and c without a partner.
        Assert.Equal(2, swaps.getSwitchPairs().Count);

        // Only b, the second cell of the pair, is in the match, and that is enough to find it.
        var match = new Combination { cells = [b] };
        Assert.Single(swaps.getPairsByCombination(match));
        swaps.clearPairByCombination(match);
        Assert.Equal([c], swaps.getSwitchPairs().Select(pair => pair.startCell));
    }
}
