using Velmora.Game.Events.Framework.Hub;
using Velmora.Game.Events.Stars.Data;

namespace Velmora.Game.Events.Stars.Flows;

/// <summary>Hands out the earned boxes, and brings back the icon that has announced them.</summary>
public sealed class StarsEventRewardCollectionFlow : StarsEventFlow
{
    protected override async Task run()
    {
        var type = _dataHolder.getData().Type.asGameEventType();
        await _controller.performRewardFlow();
        EventsHub.find()?.appearEventIcon(type);
    }
}
