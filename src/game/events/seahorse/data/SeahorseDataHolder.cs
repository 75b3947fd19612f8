using Velmora.Game.Events.Framework;

namespace Velmora.Game.Events.Seahorse.Data;

/// <inheritdoc cref="ISeahorseDataHolder"/>
public sealed class SeahorseDataHolder() : EventDataHolder<SeahorseData>(SeahorseData.Empty), ISeahorseDataHolder, ISeahorseDataSetter;
