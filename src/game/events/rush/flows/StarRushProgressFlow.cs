/*
 * Shows the leaderboard and ends when the popup closes, claiming nothing, since the race still
 * runs.
 */
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Rush.Screens;

namespace Velmora.Game.Events.Rush.Flows;

/// <summary>Shows how the race stands.</summary>
public sealed class StarRushProgressFlow : StarRushFlow
{
    protected override Task run() => screen.showPopupWithState(StarRushPopupState.LEADERBOARD).closed();
}
