using Velmora.Game.Events.Framework;

namespace Velmora.Game.Events.Seahorse.Data;

/// <summary>Replaces the state of the race.</summary>
public interface ISeahorseDataSetter : IEventDataSetter<SeahorseData>;
