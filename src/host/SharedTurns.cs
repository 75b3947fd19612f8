using System.Buffers;
using System.IO.Pipelines;
using Microsoft.AspNetCore.Connections;

namespace Velmora.Host;

/// <summary>
/// What comes over a connection, in short parts between which others have their turn: whoever sends without a pause, be it pings or
/// requests, would else keep a thread from them.
/// </summary>
public sealed class SharedTurns(PipeReader input) : PipeReader
{
    /// <summary>The new bytes of a turn. Some hundred of the smallest things that can be asked for fit in.</summary>
    private const int LENGTH = 1 << 10;

    private ReadOnlySequence<byte> _shown;

    /// <summary>The bytes that were looked at and left, as they need more behind them. They are shown again.</summary>
    private long _left;
    private bool _hasMore;

    /// <summary>Stands before whatever serves a connection.</summary>
    public static ConnectionDelegate guard(ConnectionDelegate next) => connection =>
    {
        connection.Transport = new Line(new SharedTurns(connection.Transport.Input), connection.Transport.Output);
        return next(connection);
    };

    public override async ValueTask<ReadResult> ReadAsync(CancellationToken cancellationToken = default)
    {
        // Whoever has to wait for more leaves the thread anyway.
        if (_hasMore)
            await Task.Yield();
        return share(await input.ReadAsync(cancellationToken));
    }

    public override bool TryRead(out ReadResult result)
    {
        var isThere = input.TryRead(out result);
        if (isThere)
            result = share(result);
        return isThere;
    }

    public override void AdvanceTo(SequencePosition consumed) => AdvanceTo(consumed, consumed);

    public override void AdvanceTo(SequencePosition consumed, SequencePosition examined)
    {
        _left = _shown.Slice(consumed, examined).Length;
        input.AdvanceTo(consumed, examined);
    }

    public override void CancelPendingRead() => input.CancelPendingRead();

    public override void Complete(Exception? exception = null) => input.Complete(exception);

    private ReadResult share(ReadResult result)
    {
        var length = _left + LENGTH;
        _hasMore = result.Buffer.Length > length;
        _shown = _hasMore ? result.Buffer.Slice(0, length) : result.Buffer;
        return _hasMore ? new ReadResult(_shown, result.IsCanceled, isCompleted: false) : result;
    }

    private sealed record Line(PipeReader Input, PipeWriter Output) : IDuplexPipe;
}
