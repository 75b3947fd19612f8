namespace Velmora.Game.Match3.Boosters;

/// <summary>Boosters of one type that can be used while a level runs.</summary>
public sealed class InGameBooster : PlayerBaseBooster
{
    public InGameBoosterTypes getBoosterType() => (InGameBoosterTypes)type;
}
