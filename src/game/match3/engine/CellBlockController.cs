/*
 * Records for each cell which initiators hold it and for which purposes, and answers whether a
 * purpose is blocked. Blocking and unblocking find the cell's CellBlocks through blocksOf, change
 * the initiator's flags there and then bring the counters that getBlockStatus reads into line with
 * them. A block is lifted with the same initiator object that set it, or together with all others
 * of the cell by the one-argument unblockCell. Timed blocks take the same way back, called through
 * the level's clock.
 */
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Engine;

/// <summary>The blocks of one level.</summary>
public sealed class CellBlockController : ICellBlockController
{
    private const int WIDTH = LevelSize.LEVEL_MAX_SIZE_X;
    private const int HEIGHT = LevelSize.LEVEL_MIN_SIZE_Y;

    private readonly CellBlocks[] _cellsBlockStatus = new CellBlocks[WIDTH * HEIGHT];
    private readonly bool _logsEnabled = areLogsEnabled();
    private readonly TimedCalls<(Cell cell, CellBlockInitiatorInfo initiator, BlockPurpose purpose)> _unblocking;

    public CellBlockController(LevelClock clock)
    {
        _unblocking = new(clock, block => unblockCell(block.cell, block.initiator, block.purpose));
        for (var i = 0; i < _cellsBlockStatus.Length; i++)
            _cellsBlockStatus[i] = new CellBlocks();
    }

    public bool getBlockStatus(Cell cell, BlockPurpose blockPurpose) => blocksOf(cell).isHeld(blockPurpose);

    /// <summary>
    /// The initiator must have blocked this cell since it was last cleared, or the lookup throws.
    /// The info is the live record, so changing its flags directly would leave the counters behind
    /// getBlockStatus out of step.
    /// </summary>
    public CellBlockInfo getCellBlockInfo(Cell cell, CellBlockInitiatorInfo cellBlockInitiator) =>
        blocksOf(cell).byInitiator[cellBlockInitiator];

    public void blockCell(Cell cell, CellBlockInitiatorInfo cellBlockInitiator, BlockPurpose blockPurpose)
    {
        blocksOf(cell).hold(cellBlockInitiator, blockPurpose);
        gatherBlockInitiatorInfo(cell, cellBlockInitiator, true);
    }

    public void unblockCell(Cell cell, CellBlockInitiatorInfo cellBlockInitiator, BlockPurpose blockPurpose)
    {
        blocksOf(cell).lift(cellBlockInitiator, blockPurpose);
        gatherBlockInitiatorInfo(cell, cellBlockInitiator, false);
    }

    public void unblockCell(Cell cell) => blocksOf(cell).clear();

    /// <summary>
    /// Holds are flags and aren't counted: if one initiator blocks the same purpose for 1 second
    /// and again for 3, the block ends after 1.
    /// </summary>
    public void blockCellForAWhile(Cell cell, CellBlockInitiatorInfo cellBlockInitiator, BlockPurpose blockPurpose, float secondsToBlock)
    {
        blockCell(cell, cellBlockInitiator, blockPurpose);
        _unblocking.after(secondsToBlock, (cell, cellBlockInitiator, blockPurpose));
    }

    public IEnumerable<CellBlockInitiatorInfo> getCellBlockInitiators(Cell cell) => blocksOf(cell).byInitiator.Keys;

    /// <summary>Whether the stored setting asks for a record of who blocks the cells.</summary>
    public static bool areLogsEnabled() => bool.TryParse(World.currentOrNull?.settings.getText("GatherBlockInfo"), out var isOn) && isOn;

    /// <summary>Writes to the cell's <see cref="Cell.debugBlockInfo"/> who has blocked or freed it.</summary>
    public void gatherBlockInitiatorInfo(Cell cell, CellBlockInitiatorInfo cellBlockInitiator, bool isBlock)
    {
        if (_logsEnabled)
            cell.debugBlockInfo += $"{(isBlock ? "blocked by" : " unblocked by ")}{cellBlockInitiator.getCellName()} {cellBlockInitiator.bonusType} {cellBlockInitiator.initiatorType},";
    }

    private CellBlocks blocksOf(Cell cell)
    {
        var (x, y) = cell.positionInModel;
        // The cast turns a negative coordinate into a huge number, so one comparison catches both
        // ends. Without the check a y of HEIGHT would land in the next column.
        if ((uint)x >= WIDTH || (uint)y >= HEIGHT)
            throw new KeyNotFoundException($"No field is so large that it has a cell at {cell.positionInModel}");
        return _cellsBlockStatus[x * HEIGHT + y];
    }

    /// <summary>
    /// The blocks of one cell. How many initiators hold each combination of purposes is counted along, because every
    /// cell is asked several times in every step.
    /// </summary>
    private sealed class CellBlocks
    {
        public readonly Dictionary<CellBlockInitiatorInfo, CellBlockInfo> byInitiator = new(ReferenceEqualityComparer.Instance);
        private readonly int[] _holders = new int[(int)BlockPurpose.ALL + 1];

        /// <summary>
        /// One initiator must hold the whole combination: FALLING held by one and MATCHING by
        /// another don't make FALLING | MATCHING held.
        /// </summary>
        public bool isHeld(BlockPurpose purpose) => _holders[(int)purpose] > 0;

        public void hold(CellBlockInitiatorInfo initiator, BlockPurpose purpose)
        {
            if (!byInitiator.TryGetValue(initiator, out var info))
            {
                byInitiator.Add(initiator, info = new CellBlockInfo());
                _holders[0]++;
            }
            var before = info.held;
            info.setBlockStatus(purpose);
            count(before, info.held);
        }

        public void lift(CellBlockInitiatorInfo initiator, BlockPurpose purpose)
        {
            if (!byInitiator.TryGetValue(initiator, out var info))
                return;
            var before = info.held;
            // The record stays even when no purpose is left, so the initiator is still listed and
            // still counted in _holders[0].
            info.removeBlockStatus(purpose);
            count(before, info.held);
        }

        public void clear()
        {
            byInitiator.Clear();
            Array.Clear(_holders);
        }

        private void count(BlockPurpose before, BlockPurpose after)
        {
            if (before == after)
                return;
            // From FALLING (1) to FALLING | MATCHING (5), entry 1 goes down and up again while
            // entries 4 and 5 rise by one. Entry 0 is left to hold and clear, since it counts
            // records and not flags.
            for (var asked = 1; asked <= (int)BlockPurpose.ALL; asked++)
            {
                if (((int)before & asked) == asked)
                    _holders[asked]--;
                if (((int)after & asked) == asked)
                    _holders[asked]++;
            }
        }
    }
}
