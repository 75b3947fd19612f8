using Velmora.Server;
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Host;

/// <summary>
/// Slows down whoever guesses passwords, and locks nobody out: all who try one stand in a line that halts for a moment after each wrong
/// one, and whoever was wrong hears so late.
/// </summary>
public sealed class PasswordLine
{
    private static readonly TimeSpan HALT = TimeSpan.FromSeconds(0.1);
    private static readonly TimeSpan ANSWER_AFTER = TimeSpan.FromSeconds(1);

    private readonly SemaphoreSlim _turn = new(1);
    private readonly RareWarnings _warnings = new();
    private int _wrong;

    /// <param name="attempt">Looks at the password.</param>
    /// <param name="left">Whoever leaves, leaves the line too.</param>
    public async Task<CommandReply> pass(Func<Task<CommandReply>> attempt, CancellationToken left)
    {
        try
        {
            await _turn.WaitAsync(left);
            var halt = Task.CompletedTask;
            try
            {
                var reply = await attempt();
                if (reply.status == StatusCode.SUCCESS)
                    return reply;
                halt = Task.Delay(HALT, CancellationToken.None);
            }
            finally
            {
                halt.ContinueWith(_ => _turn.Release(), TaskScheduler.Default).forget();
            }
            _warnings.tell("wrong password", $"[Host] so many wrong passwords were tried since the start: {Interlocked.Increment(ref _wrong)}");
            await Task.Delay(ANSWER_AFTER, left);
        }
        catch (OperationCanceledException)
        {
            // Nobody hears the answer.
        }
        return new CommandReply(StatusCode.PERMISSION_DENIED);
    }
}
