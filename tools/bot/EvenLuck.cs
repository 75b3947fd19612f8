using Velmora.Game.Match3.Fill.Budget;

namespace Velmora.Tools.Bot;

/// <summary>A player whom the refill neither helps nor hinders: a first try, with no boosters and no streak.</summary>
public sealed class EvenLuck : IBudgetPlayer
{
    public bool isRtbaEnabled => true;

    public int currentLevel => 1;

    public DateTime now => DateTime.UnixEpoch;

    public bool hasPreGameBooster => false;

    public float boostersAsCoins => 0;

    public RTBA_HistoryFile history { get; } = new(null);
}
