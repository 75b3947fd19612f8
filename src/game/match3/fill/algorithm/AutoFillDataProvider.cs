using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Fill.Algorithm;

/// <summary>Counts the bonuses that have fallen in by themselves, for as long as levels are played one after another.</summary>
public sealed class AutoFillDataProvider
{
    private readonly AutoFillData _data = new();

    public void addData(BonusTypes bonusType) => _data.addData(bonusType);

    public AutoFillData getData() => _data;
}
