using Velmora.Game.Events.Framework.Timers;

namespace Velmora.Game.Events.Cup;

/// <summary>What follows from the state of a cup.</summary>
public static class DesignersCupDataExtentions
{
    public static IEventExpiratonDataProvider asExpirationData(this DesignersCupData data) =>
        new EventExpirationDataProvider(data.cooldown);
}
