using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Elements.Pies;

/// <summary>
/// The last hits on the pies, or on the bomb pies, of one level. They land one after another: the next whenever a wave passes
/// the cell of the pie that was the first to burst.
/// </summary>
public sealed class PieBombQueue
{
    private readonly Queue<BombQueueData> _queue = [];
    private Cell? _opener;

    /// <summary>Whether the last hit on the pie of a cell is here.</summary>
    public bool exist(Cell cell) => _queue.Any(entry => entry.cell == cell);

    /// <summary>Deals a last hit now, or when its turn has come. It answers whether the pie was still there to burst.</summary>
    public void enqueue(Cell cell, Func<bool> action)
    {
        _queue.Enqueue(new BombQueueData(cell, action));
        if (_queue.Count > 1)
            return;
        _opener = cell;
        execute();
    }

    /// <summary>A wave has dealt with a cell, whatever that held.</summary>
    public void onDamageApplied(Cell cell)
    {
        if (cell == _opener && _queue.TryDequeue(out _))
            execute();
    }

    /// <summary>A hit that starts no wave would hold up all behind it.</summary>
    private void execute()
    {
        while (_queue.TryPeek(out var head) && !head.action())
            _queue.Dequeue();
    }

    private readonly record struct BombQueueData(Cell cell, Func<bool> action);
}
