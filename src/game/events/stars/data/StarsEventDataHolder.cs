using Velmora.Game.Events.Framework;

namespace Velmora.Game.Events.Stars.Data;

/// <inheritdoc cref="IStarsEventDataHolder"/>
public sealed class StarsEventDataHolder()
    : EventDataHolder<StarsEventData>(StarsEventData.Empty), IStarsEventDataHolder, IStarsEventDataSetter;
