using Velmora.Game.Events.Framework;

namespace Velmora.Game.Events.Cup;

/// <summary>Replaces the state of the cup.</summary>
public interface IDesignersCupDataSetter : IEventDataSetter<DesignersCupData>;
