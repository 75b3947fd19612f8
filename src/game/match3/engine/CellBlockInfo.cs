namespace Velmora.Game.Match3.Engine;

/// <summary>The purposes for which one initiator holds one cell.</summary>
public sealed class CellBlockInfo
{
    internal BlockPurpose held { get; private set; }

    public void setBlockStatus(BlockPurpose blockPurpose) => held |= blockPurpose;

    public void removeBlockStatus(BlockPurpose blockPurpose) => held &= ~blockPurpose;

    /// <summary>Whether every asked purpose is held.</summary>
    public bool getBlockStatus(BlockPurpose blockPurpose) => (held & blockPurpose) == blockPurpose;
}
