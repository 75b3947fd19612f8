using Velmora.Game.Events.Framework;

namespace Velmora.Game.Events.Birdie;

/// <summary>Replaces the state of the birdie bounty.</summary>
public interface IBirdieBountyDataSetter : IEventDataSetter<BirdieBountyData>;
