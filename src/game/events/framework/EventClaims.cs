using Velmora.Game.Core.Registry;
using Velmora.Game.Economy.Payments;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Events.Framework;

/// <summary>Claims the editions of one event, and pays what the server hands over: once, whatever is lost or killed when.</summary>
public sealed class EventClaims
{
    private readonly IRewardClaims _claims;
    private readonly IRewardPayer _payer;
    private readonly string _notePrefix;
    private readonly RewardTypes _source;

    /// <summary>Made at start-up, since a claim may be left from the last run.</summary>
    public EventClaims(IServiceLocator services, string commandName, RewardTypes source)
    {
        (_claims, _payer, _notePrefix) = (services.getService<IRewardClaims>(), services.getService<IRewardPayer>(), commandName + "/");
        _source = source;
        _claims.payFromReply<EventClaimCommand.Response>(commandName, reply =>
        {
            if (reply.data.rewardId != 0)
                services.getService<IRewardManager>().applyReward(reply.data.rewardId, source);
        });
    }

    /// <returns>The reward that has been paid and only has to be shown; 0 for none, and for a claim that was refused.</returns>
    public async Task<int> claim(EventClaimCommand command, int editionId) =>
        await _claims.claim(command, _notePrefix + editionId) is { status_code: ClientServerAPICodes.StatusCode.SUCCESS } reply
            ? reply.data.rewardId
            : 0;

    /// <summary>Pays a reward before it is claimed. The claim then pays nothing more.</summary>
    public void payAhead(int editionId, int rewardId) => _payer.pay(_notePrefix + editionId, rewardId, _source);

    /// <summary>Lets a tester who has reset the event be paid again.</summary>
    public void forget() => _payer.forget(_notePrefix);
}
