using Velmora.Game.Account.Progress;
using Velmora.Game.Economy.Payments;
using Velmora.Game.Economy.Rewards;

namespace Velmora.Game.Events.Stars.Data;

/// <summary>Pays each earned box once, although the server goes on naming it.</summary>
public sealed class StarsEventBoxes(IRewardPayer payer)
{
    /// <summary>Whether what has been paid would outlast a kill.</summary>
    public bool areSaved => payer.isOnDisk;

    public StarsEventData withoutPaid(StarsEventData data) => data.without(box => payer.isPaid(noteOf(data, box)));

    /// <summary>Pays the first of the earned boxes.</summary>
    public void payFirst(StarsEventData data)
    {
        if (data.response.data.rewardsToApply is [{ rewardId: not 0 } box, ..])
            payer.pay(noteOf(data, box), box.rewardId, sourceOf(data.Type));
    }

    private static string noteOf(StarsEventData data, GetStarsEventCommand.RewardToApply box) =>
        $"starsEvent/{data.getEventId()}/{data.getSubEventId()}/{box.id}";

    private static RewardTypes sourceOf(StarsEventType type) => type switch
    {
        StarsEventType.NONE => RewardTypes.UNKNOWN,
        StarsEventType.STARS_EVENT => RewardTypes.STARS_EVENT,
        StarsEventType.STARS_EVENT_FOR_BEGINNERS => RewardTypes.STARS_EVENT_FOR_BEGINERS,
        _ => throw new ArgumentException($"{nameof(StarsEventBoxes)} unknown event type: {type}"),
    };
}
