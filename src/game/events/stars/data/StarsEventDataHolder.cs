using Velmora.Game.Events.Framework;

namespace Velmora.Game.Events.Stars;

/// <inheritdoc cref="IStarsEventDataHolder"/>
public sealed class StarsEventDataHolder()
    : EventDataHolder<StarsEventData>(StarsEventData.Empty), IStarsEventDataHolder, IStarsEventDataSetter;
