using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Island.Screens;

namespace Velmora.Game.Events.Island.Flows;

/// <summary>Says that the time is up, and ends the quest.</summary>
public sealed class IslandQuestExpireFlow : IslandQuestFlow
{
    protected override async Task run()
    {
        await screen.showPopupWithState(IslandQuestPopupState.OUT_OF_TIME).closed();
        await complete();
        await refresh();
    }
}
