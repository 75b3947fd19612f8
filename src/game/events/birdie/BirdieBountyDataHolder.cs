using Velmora.Game.Events.Framework;

namespace Velmora.Game.Events.Birdie;

/// <inheritdoc cref="IBirdieBountyDataHolder"/>
public sealed class BirdieBountyDataHolder() : EventDataHolder<BirdieBountyData>(BirdieBountyData.Empty), IBirdieBountyDataHolder, IBirdieBountyDataSetter;
