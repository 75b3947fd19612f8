using Velmora.Game.Events.Framework;

namespace Velmora.Game.Events.Kitty;

/// <summary>Replaces the state of the climb.</summary>
public interface IKittyRiseDataSetter : IEventDataSetter<KittyRiseData>;
