using Velmora.Game.Events.Framework;

namespace Velmora.Game.Events.Stars.Data;

/// <summary>Holds the state of the stars event.</summary>
public interface IStarsEventDataHolder : IEventDataHolder<StarsEventData>;
