using Velmora.Game.Clubs.Core.Senders;
using Velmora.Game.Core.Device;
using Velmora.Game.Net.Transport;
using Velmora.Spare.Net;

namespace Velmora.Spare.Clubs;

/// <summary>Answers with the last chat while that is fresh. The game asks anew each time, with <see cref="GetChatSender"/>.</summary>
public sealed class CachedGetChatSender : GetChatSender
{
    public const int CACHE_EXPIRATION_TIME = 15;

    private readonly CachedSender _cache;

    public CachedGetChatSender(ICommandSender commandSender, IDeviceIdentifierProvider deviceIdentifierProvider, Func<int> getUroupId,
        out Action expireCache)
        : base(commandSender, deviceIdentifierProvider, getUroupId)
    {
        _cache = new CachedSender(CACHE_EXPIRATION_TIME, base.send);
        expireCache = _cache.expireCache;
    }

    public override void send(Action<string>? onSuccess, Action<string>? onError) => _cache.send(onSuccess, onError);
}
