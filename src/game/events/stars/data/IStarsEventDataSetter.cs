using Velmora.Game.Events.Framework;

namespace Velmora.Game.Events.Stars.Data;

/// <summary>Replaces the state of the stars event.</summary>
public interface IStarsEventDataSetter : IEventDataSetter<StarsEventData>;
