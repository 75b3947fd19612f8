using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Island.Screens;

namespace Velmora.Game.Events.Island.Flows;

/// <summary>Says when the player can set out again.</summary>
public sealed class IslandQuestTryAgainInFlow : IslandQuestFlow
{
    protected override Task run() => screen.showPopupWithState(IslandQuestPopupState.LOSE).closed();
}
