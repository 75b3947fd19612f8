/*
 * Reports a paid reward. The item is turned into JSON during construction, so later changes to the
 * item don't alter what is reported.
 */
using Newtonsoft.Json.Linq;
using Velmora.Game.Core.Json;
using Velmora.Game.Economy.Rewards;

namespace Velmora.Game.Tracking.Events;

/// <summary>A reward was paid.</summary>
public sealed class RewardAppliedEvent(int sessionId, RewardsConfig.RewardItem item, float multiplier, RewardTypes source)
    : TrackingEvent(TrackingEventType.REWARD_APPLIED, sessionId)
{
    public RewardTypes source = source;
    public float multiplier = multiplier;
    public JObject reward = JObject.FromObject(item, JsonMapper.createSerializer());
}
