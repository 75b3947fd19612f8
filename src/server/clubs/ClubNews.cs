namespace Velmora.Server.Clubs;

/// <summary>
/// After each news of a club all its games ask for the whole of it. So where much comes at once it waits for its time, and one message
/// stands for all that has come by then. Any thread may call it.
/// </summary>
internal sealed class ClubNews
{
    private readonly Lock _lock = new();
    private readonly Dictionary<int, (int toldAt, int inARow, int? dueAt)> _byClub = [];
    private readonly Dictionary<(int clubId, ServerWatch watch), int> _lookedAt = [];

    /// <summary>Whether to tell a club at once. Otherwise it is due so many seconds after the last news.</summary>
    /// <param name="clubId">Which.</param>
    /// <param name="seconds">Only after so long a silence it counts as the first news again.</param>
    /// <param name="mostInARow">So many are told at once without such a silence.</param>
    /// <param name="now">The present moment.</param>
    public bool isTime(int clubId, int seconds, int mostInARow, int now)
    {
        lock (_lock)
        {
            var last = _byClub.GetValueOrDefault(clubId);
            var isSilent = now < last.toldAt || now - last.toldAt >= seconds;
            if (!isSilent && last.inARow >= mostInARow)
            {
                _byClub[clubId] = last with { dueAt = Math.Min(last.dueAt ?? int.MaxValue, last.toldAt + seconds) };
                return false;
            }
            _byClub[clubId] = (now, isSilent ? 1 : last.inARow + 1, null);
            return true;
        }
    }

    public bool isDue(int clubId, int now)
    {
        lock (_lock)
            return _byClub.GetValueOrDefault(clubId).dueAt is { } dueAt && (now >= dueAt || now < _byClub[clubId].toldAt);
    }

    /// <summary>Whether somebody has looked after a club in this second: one look serves all members.</summary>
    public bool isLookedAfter(int clubId, ServerWatch watch, int now)
    {
        lock (_lock)
            return _lookedAt.TryGetValue((clubId, watch), out var at) && at == now;
    }

    public void noteLook(int clubId, ServerWatch watch, int now)
    {
        lock (_lock)
            _lookedAt[(clubId, watch)] = now;
    }
}
