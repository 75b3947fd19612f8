using Velmora.Game.Events.Framework;

namespace Velmora.Game.Events.Seahorse.Data;

/// <summary>Holds the state of the race.</summary>
public interface ISeahorseDataHolder : IEventDataHolder<SeahorseData>;
