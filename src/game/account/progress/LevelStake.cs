using Velmora.Game.Core.Json;
using Velmora.Game.Match3.Boosters;

namespace Velmora.Game.Account.Progress;

/// <summary>
/// What the player has put into the level under way and not yet played with. It is saved with the purse that has paid for it, and
/// whoever reads the progress gets it back: the level is gone by then, however the game has ended.
/// </summary>
[KeepsUnknown]
public sealed class LevelStake
{
    /// <summary>What moves have cost since the last one was made.</summary>
    public int crystals;

    /// <summary>The boosters that came onto the field before the first move, and were given to the player or paid for.</summary>
    public List<PreGameBoosterTypes> freeBoosters = [];

    public List<PreGameBoosterTypes> paidBoosters = [];

    /// <summary>A level with a single try has run out of moves. Without more of them the next level follows.</summary>
    public bool isTryOver;

    public bool isEmpty() => crystals == 0 && freeBoosters.Count + paidBoosters.Count == 0 && !isTryOver;

    /// <summary>The player gets moves to go on with.</summary>
    public void addMoves(int price)
    {
        crystals += price;
        isTryOver = false;
    }

    /// <summary>It has been played with, or given back.</summary>
    public void clear()
    {
        (crystals, isTryOver) = (0, false);
        freeBoosters.Clear();
        paidBoosters.Clear();
    }
}
