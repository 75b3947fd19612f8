using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Level.Moves;

/// <summary>What a pack of moves holds: the moves first, then each kind of bonus.</summary>
public sealed class OutOfMovesRewardContext : DataContext
{
    public const string NAME = "outOfMovesReward";

    public OutOfMovesRewardContext(MovePack pack) => registerContext("rewards", new DataListContext(
    [
        new OutOfMovesMoveItemContext(pack.moves),
        .. pack.bonuses.Where(static bonus => bonus != BonusTypes.NONE).GroupBy(static bonus => bonus)
            .Select(static kind => new OutOfMovesBoosterItemContext(kind.Key, kind.Count())),
    ]));
}
