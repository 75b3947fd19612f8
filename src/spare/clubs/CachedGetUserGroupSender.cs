using Velmora.Game.Clubs.Core.Senders;
using Velmora.Spare.Net;

namespace Velmora.Spare.Clubs;

/// <summary>
/// Answers with the last record of the player's club while that is fresh. The game asks anew each time, with
/// <see cref="GetUserGroupSender"/>.
/// </summary>
public sealed class CachedGetUserGroupSender : GetUserGroupSender
{
    public const int CACHE_EXPIRATION_TIME = 15;

    private readonly CachedSender _cache;

    public CachedGetUserGroupSender(out Action expireCache)
    {
        _cache = new CachedSender(CACHE_EXPIRATION_TIME, base.send);
        expireCache = _cache.expireCache;
    }

    public override void send(Action<string>? onSuccess, Action<string>? onError) => _cache.send(onSuccess, onError);
}
