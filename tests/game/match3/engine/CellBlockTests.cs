/*
 * Blocks a cell for a moment and reads the text it keeps about its blockers, first without and
 * then with the GatherBlockInfo setting. Each call builds a new field, so nothing recorded carries
 * over.
 */
using Velmora.Engine;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Tests.Game.Match3.Model;
using Xunit;

namespace Velmora.Tests.Game.Match3.Engine;

public class CellBlockTests
{
    [Fact]
    public void cellsRecordWhoBlocksThemWhenATesterWantsToKnow() => GameDriver.play(game =>
    {
        Assert.Equal("", block());
        game.world.settings.setText("GatherBlockInfo", "True");
        Assert.Equal("blocked by(1,0) BOMB Bonus, unblocked by (1,0) BOMB Bonus,", block());
        return Task.CompletedTask;

        static string block()
        {
            var model = FieldSketch.build("Rb");
            var (cell, bomb) = (model.getCell(0, 0)!, new CellBlockInitiatorInfo(model.getCell(1, 0)!));
            cell.blockCellForAWhile(bomb, BlockPurpose.FALLING, 0.1f);
            // 0.2 outlasts the block of 0.1, so the unblocking is recorded too.
            model.clock.advance(0.2);
            return cell.debugBlockInfo;
        }
    });
}
