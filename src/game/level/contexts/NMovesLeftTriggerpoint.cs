using Velmora.Game.Core.Events;
using Velmora.Game.Match3.Engine;

namespace Velmora.Game.Level.Contexts;

/// <summary>Tells when the counter steps down to a certain number of moves while the level is played.</summary>
public sealed class NMovesLeftTriggerpoint : IGameTriggerpoint<int>
{
    private readonly int _movesLeft;
    private readonly ILevelController _level;
    private int _previousMovesLeft;

    public NMovesLeftTriggerpoint(int movesLeft, ILevelController level)
    {
        _movesLeft = movesLeft;
        _level = level;
        level.levelHistory.onChangeCountOfMoves += onChangeCountOfMoves;
    }

    public event Action<int>? fulfilled;

    /// <summary>The history outlives the level, so a watcher that is no longer needed has to let go of it.</summary>
    public void stop() => _level.levelHistory.onChangeCountOfMoves -= onChangeCountOfMoves;

    private void onChangeCountOfMoves(int count)
    {
        if (_level.currentStatus == SessionStatus.PLAY && count == _movesLeft && _previousMovesLeft == count + 1)
            fulfilled?.Invoke(count);
        _previousMovesLeft = count;
    }
}
