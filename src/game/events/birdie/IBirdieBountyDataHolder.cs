using Velmora.Game.Events.Framework;

namespace Velmora.Game.Events.Birdie;

/// <summary>Holds the state of the birdie bounty.</summary>
public interface IBirdieBountyDataHolder : IEventDataHolder<BirdieBountyData>;
