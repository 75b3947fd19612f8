namespace Velmora.Game.Match3.Boosters;

/// <summary>Boosters of one type that can be chosen before a level.</summary>
public sealed class PreGameBooster : PlayerBaseBooster
{
    public PreGameBoosterTypes getBoosterType() => (PreGameBoosterTypes)type;
}
