namespace Velmora.Game.Match3.Fill.Algorithm;

/// <summary>What the field was worth at the start and at the end of a refill.</summary>
public sealed class GFF_StandartMoveData : GFF_BaseMoveData
{
    public float fullFieldWorth { get; private set; }

    public float startMoveWorthOfField { get; private set; }

    public float endMoveWorthOfField { get; private set; }

    public float endMoveWorthOfFieldWithBonuses { get; private set; }

    public void addStartFieldData(GFF_FieldWorthData fieldData)
    {
        fullFieldWorth = fieldData.fullFieldWorth;
        startMoveWorthOfField = fieldData.currentFieldWorth;
    }

    public void addEndMoveWorth(GFF_FieldWorthData fieldData)
    {
        endMoveWorthOfField = fullFieldWorth - fieldData.lackOfWorth;
        endMoveWorthOfFieldWithBonuses = fullFieldWorth - fieldData.lackOfWorthIncludeReadyBonuses;
    }

    public override float getFieldNeededfWorth(float percents) => fullFieldWorth / 100 * percents;

    public override float getFieldEndOfMoveWithBonusesWorth() => endMoveWorthOfFieldWithBonuses;
}
