using Velmora.Game.Events.Framework;

namespace Velmora.Game.Events.Rush;

/// <summary>Replaces the state of the race.</summary>
public interface IStarRushDataSetter : IEventDataSetter<StarRushData>;
