namespace Velmora.Game.Match3.Fill.Algorithm;

/// <summary>What the field was worth at the start and at the end of a refill, and what that placed.</summary>
public sealed class GFF_StandartMoveData : GFF_BaseMoveData
{
    public float fullFieldWorth { get; private set; }

    public float startMoveWorthOfField { get; private set; }

    public float endMoveWorthOfField { get; private set; }

    public float endMoveWorthOfFieldWithBonuses { get; private set; }

    /// <summary>What each cell that can match should have brought.</summary>
    public float singleCellWorth { get; private set; }

    public float worthyCellsCount { get; private set; }

    /// <summary>The moves that the refill has planted, in that order.</summary>
    public List<GFF_CombinationData> combinationsByMove { get; } = [];

    public override void addStartFieldData(GFF_FieldWorthData fieldData)
    {
        worthyCellsCount = fieldData.worthyCellsCount;
        fullFieldWorth = fieldData.fullFieldWorth;
        singleCellWorth = fieldData.currentCellWorth;
        startMoveWorthOfField = fieldData.currentFieldWorth;
    }

    public override void addNewCombinationData(GFF_CombinationData combData) => combinationsByMove.Add(combData.copy());

    public override void addEndMoveWorth(GFF_FieldWorthData fieldData)
    {
        endMoveWorthOfField = fullFieldWorth - fieldData.lackOfWorth;
        endMoveWorthOfFieldWithBonuses = fullFieldWorth - fieldData.lackOfWorthIncludeReadyBonuses;
    }

    public override float getFieldNeededfWorth(float percents) => fullFieldWorth / 100 * percents;

    public override float getFieldEndOfMoveWorth() => endMoveWorthOfField;

    public override float getFieldEndOfMoveWithBonusesWorth() => endMoveWorthOfFieldWithBonuses;
}
