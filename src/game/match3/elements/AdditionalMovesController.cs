using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Elements;

/// <summary>
/// Adds the moves that a destroyed additional-moves piece carries. The level has them at once; the counter shows them when
/// the piece has flown there.
/// </summary>
public sealed class AdditionalMovesController(ILevelController levelController) : IEntityController
{
    private readonly Queue<int> _movesInFlight = [];

    private Action? _onFlyEnd;

    /// <summary>Raised with the number of moves when a piece has reached the counter.</summary>
    public event Action<int>? addMovesFlyEnd;

    /// <summary>
    /// Lets a copy of the piece fly to the counter and calls back when it is there. Without a screen it is there at once.
    /// </summary>
    public Action<Entity, Action>? fly;

    public void onEntityDestroyed(Entity entity)
    {
        if (entity.isAdditionalMovesBonus())
            onMoveBonusDestroyed(entity);
    }

    /// <summary>Pieces that the win sequence clears away add nothing any more.</summary>
    private void onMoveBonusDestroyed(Entity entity)
    {
        var moves = levelController.commandFlowController.isWinCommandLoopNow() ? 0 : entity.subtype;
        levelController.levelHistory.addMoreMovesByAdditionalMovesEntity(moves);
        if (levelController.currentStatus == SessionStatus.PLAY && !levelController.isBoosterRunning)
            levelController.fieldClicklHandler.changeClickBlockingState(false);
        _movesInFlight.Enqueue(moves);
        if (fly == null)
            onFlyEnd();
        else
            fly(entity, _onFlyEnd ??= onFlyEnd);
    }

    /// <summary>Arrivals can't be told apart, so the numbers are reported in the order in which they set out.</summary>
    private void onFlyEnd()
    {
        if (_movesInFlight.TryDequeue(out var moves))
            addMovesFlyEnd?.Invoke(moves);
    }
}
