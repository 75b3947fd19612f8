using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Rush.Screens;

namespace Velmora.Game.Events.Rush.Flows;

/// <summary>Shows who has won the race, and closes it.</summary>
public sealed class StarRushLoseFlow : StarRushFlow
{
    protected override async Task run()
    {
        await screen.showPopupWithState(StarRushPopupState.LEADERBOARD).closed();
        await complete().patiently();
    }
}
