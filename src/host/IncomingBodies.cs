using Microsoft.AspNetCore.Http;
using Velmora.Server;

namespace Velmora.Host;

/// <summary>
/// Reads what comes over HTTP. Who has sent it is known only from the whole. So all that is on its way shares some room; when that
/// is full, whoever has taken longest makes way for the others.
/// </summary>
internal sealed class IncomingBodies(HostLimits limits)
{
    private static readonly TimeSpan PATIENCE = TimeSpan.FromSeconds(60);

    private readonly Lock _lock = new();

    /// <summary>The oldest first.</summary>
    private readonly List<Arrival> _arrivals = [];
    private long _size;

    /// <summary>Null for what doesn't arrive.</summary>
    public async Task<IncomingText?> read(HttpContext context)
    {
        using var patience = CancellationTokenSource.CreateLinkedTokenSource(context.RequestAborted);
        patience.CancelAfter(PATIENCE);
        var arrival = new Arrival(patience);
        lock (_lock)
            _arrivals.Add(arrival);
        var body = new IncomingText();
        try
        {
            var buffer = new byte[4 * 1024];
            while (await context.Request.Body.ReadAsync(buffer, patience.Token) is > 0 and var count)
            {
                makeRoom(arrival, count);
                body.add(buffer.AsSpan(0, count), GameServer.MAX_REQUEST_LENGTH);
            }
            return body;
        }
        catch (Exception error) when (error is IOException or OperationCanceledException)
        {
            // It came too slowly, was too long or broke off, which is nothing to write home about. Nor is anything more of it wanted.
            context.Abort();
            body.Dispose();
            return null;
        }
        finally
        {
            lock (_lock)
                end(arrival);
        }
    }

    private void makeRoom(Arrival arrival, int count)
    {
        lock (_lock)
        {
            if (!_arrivals.Contains(arrival))
                return;
            arrival.size += count;
            _size += count;
            while (_size > limits.roomForUploads)
            {
                _arrivals[0].patience.CancelAsync().forget();
                end(_arrivals[0]);
            }
        }
    }

    private void end(Arrival arrival)
    {
        if (_arrivals.Remove(arrival))
            _size -= arrival.size;
    }

    private sealed class Arrival(CancellationTokenSource patience)
    {
        public CancellationTokenSource patience { get; } = patience;

        public int size { get; set; }
    }
}
