using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Island.Screens;

namespace Velmora.Game.Events.Island.Flows;

/// <summary>Invites the player to set out. The popup can be closed when they have, or when that has failed.</summary>
public sealed class IslandQuestJoinFlow : IslandQuestFlow
{
    protected override async Task run()
    {
        screen.hideCloseButton();
        await screen.showPopupWithState(IslandQuestPopupState.INTRO).closed();
        screen.showCloseButton();
    }
}
