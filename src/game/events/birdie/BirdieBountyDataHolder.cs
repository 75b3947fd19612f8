/*
 * Keeps the latest bounty state, empty at first, and answers from it whether the streak is
 * complete.
 */
using Velmora.Game.Events.Framework;
using Velmora.Game.Tracking;

namespace Velmora.Game.Events.Birdie;

/// <inheritdoc cref="IBirdieBountyDataHolder"/>
public sealed class BirdieBountyDataHolder()
    : EventDataHolder<BirdieBountyData>(BirdieBountyData.Empty), IBirdieBountyDataHolder, IBirdieBountyDataSetter, IWinStreakBonus
{
    public bool isInWinStreak() => getData().isInWinStreak();
}
