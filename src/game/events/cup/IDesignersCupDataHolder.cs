using Velmora.Game.Events.Framework;

namespace Velmora.Game.Events.Cup;

/// <summary>Holds the state of the cup.</summary>
public interface IDesignersCupDataHolder : IEventDataHolder<DesignersCupData>;
