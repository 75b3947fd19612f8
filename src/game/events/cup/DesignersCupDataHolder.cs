using Velmora.Game.Events.Framework;

namespace Velmora.Game.Events.Cup;

/// <inheritdoc cref="IDesignersCupDataHolder"/>
public sealed class DesignersCupDataHolder()
    : EventDataHolder<DesignersCupData>(DesignersCupData.Empty), IDesignersCupDataHolder, IDesignersCupDataSetter;
