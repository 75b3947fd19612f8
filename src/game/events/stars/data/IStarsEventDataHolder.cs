using Velmora.Game.Events.Framework;

namespace Velmora.Game.Events.Stars;

/// <summary>Holds the state of the stars event.</summary>
public interface IStarsEventDataHolder : IEventDataHolder<StarsEventData>;
