using Velmora.Game.Events.Framework;

namespace Velmora.Game.Events.Rush;

/// <summary>Holds the state of the race.</summary>
public interface IStarRushDataHolder : IEventDataHolder<StarRushData>;
