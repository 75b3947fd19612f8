using System.Text;
using Microsoft.AspNetCore.Http;

namespace Velmora.Host;

/// <summary>
/// Reads what comes over HTTP. Who has sent it is known only from the whole, so that few may send much at the same time.
/// </summary>
internal sealed class IncomingBodies(HostLimits limits)
{
    private const int LARGE_ONES_AT_ONCE = 8;

    private static readonly TimeSpan PATIENCE = TimeSpan.FromSeconds(60);

    private readonly SemaphoreSlim _places = new(LARGE_ONES_AT_ONCE);

    /// <summary>Null for what doesn't arrive, or finds no place.</summary>
    public async Task<string?> read(HttpContext context)
    {
        if (context.Request.ContentLength <= limits.longestMessageOfStrangers)
            return await readAll(context);
        if (!_places.Wait(0))
            return null;
        try
        {
            return await readAll(context);
        }
        finally
        {
            _places.Release();
        }
    }

    private static async Task<string?> readAll(HttpContext context)
    {
        using var patience = CancellationTokenSource.CreateLinkedTokenSource(context.RequestAborted);
        patience.CancelAfter(PATIENCE);
        try
        {
            using var reader = new StreamReader(context.Request.Body, Encoding.UTF8);
            return await reader.ReadToEndAsync(patience.Token);
        }
        catch (Exception error) when (error is IOException or OperationCanceledException)
        {
            // It came too slowly, was too long or broke off, which is nothing to write home about.
            return null;
        }
    }
}
