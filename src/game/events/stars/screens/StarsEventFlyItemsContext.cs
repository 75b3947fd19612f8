using Velmora.Game.Events.Framework.Screens;

namespace Velmora.Game.Events.Stars.Screens;

/// <summary>The flights of the board's stars.</summary>
public sealed class StarsEventFlyItemsContext : FlyItemsContext
{
    public const string NAME = "starsEventFlyItems";
}
