using Velmora.Game.App.Session;
using Velmora.Game.Match3.Feedback;

namespace Velmora.Game.Core.Haptics;

/// <summary>For things in scenes, which may be touched before the services are there, or be shown without any game around them.</summary>
public static class HapticEvents
{
    /// <summary>The registered controller, or null. Asking starts no session.</summary>
    public static IHapticEventsController? controller =>
        World.current.find<GameSession>()?.serviceLocator is { } services && services.hasService<IHapticEventsController>()
            ? services.getService<IHapticEventsController>()
            : null;
}
