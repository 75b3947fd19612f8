using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Engine;

/// <summary>Which cells of a level are blocked, for what, and by whom.</summary>
public interface ICellBlockController
{
    /// <summary>Whether one initiator blocks the cell for every asked purpose. What several hold is never added up.</summary>
    bool getBlockStatus(Cell cell, BlockPurpose blockPurpose);

    /// <summary>What an initiator that has blocked the cell holds there now.</summary>
    CellBlockInfo getCellBlockInfo(Cell cell, CellBlockInitiatorInfo cellBlockInitiator);

    void blockCell(Cell cell, CellBlockInitiatorInfo cellBlockInitiator, BlockPurpose blockPurpose);

    void unblockCell(Cell cell, CellBlockInitiatorInfo cellBlockInitiator, BlockPurpose blockPurpose);

    /// <summary>Drops every block of the cell, with its initiators.</summary>
    void unblockCell(Cell cell);

    /// <summary>Blocks now, and lifts the same purposes after that many seconds.</summary>
    void blockCellForAWhile(Cell cell, CellBlockInitiatorInfo cellBlockInitiator, BlockPurpose blockPurpose, float secondsToBlock);

    /// <summary>Everyone who has blocked the cell, in the order of their first block, those who hold nothing any more included.</summary>
    IEnumerable<CellBlockInitiatorInfo> getCellBlockInitiators(Cell cell);
}
