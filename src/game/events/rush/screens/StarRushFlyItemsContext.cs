using Velmora.Game.Events.Framework.Screens;

namespace Velmora.Game.Events.Rush.Screens;

/// <summary>The flights of the race's stars.</summary>
public sealed class StarRushFlyItemsContext : FlyItemsContext
{
    public const string NAME = "starRushFlyItems";
}
