using Velmora.Game.Events.Framework;

namespace Velmora.Game.Events.Rush;

/// <summary>Holds the state of the race, and announces only what differs from the last.</summary>
public sealed class StarRushDataHolder() : EventDataHolder<StarRushData>(StarRushData.Empty), IStarRushDataHolder, IStarRushDataSetter
{
    public override void setData(StarRushData data)
    {
        if (data != getData())
            base.setData(data);
    }
}
