using Velmora.Game.Events.Flows;

namespace Velmora.Game.Events.Island.Flows;

/// <summary>Shows the player fall into the water, and ends their quest.</summary>
public sealed class IslandQuestLoseFlow : IslandQuestFlow
{
    protected override async Task run()
    {
        screen.hideCloseButton();
        await screen.showPopupWithWinAnimations(data, _holder.getPreviousData(), static () => { }).closed();
        screen.showCloseButton();
        if (!data.joined)
            return;
        await complete();
        refresh().forget();
    }
}
