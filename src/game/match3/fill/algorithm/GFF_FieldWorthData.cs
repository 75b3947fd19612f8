namespace Velmora.Game.Match3.Fill.Algorithm;

/// <summary>What the field is worth to the player, and what it still lacks, during one run of the refill.</summary>
public sealed class GFF_FieldWorthData
{
    /// <summary>What each cell that can match should bring.</summary>
    public float currentCellWorth;

    /// <summary>Free cells still to fill.</summary>
    public int freeCellsCount;

    /// <summary>Cells that can match.</summary>
    public int worthyCellsCount;

    /// <summary>What the field should be worth.</summary>
    public float fullFieldWorth;

    /// <summary>What its moves are worth.</summary>
    public float currentFieldWorth;

    public float currentFieldWorthIncludeReadyBonuses;

    public float lackOfWorth;

    public float lackOfWorthIncludeReadyBonuses;

    /// <summary>What each free cell must bring to make up for the lack.</summary>
    public float averageCellWorth => freeCellsCount < 1 || lackOfWorth <= 0 ? 0 : lackOfWorth / freeCellsCount;
}
