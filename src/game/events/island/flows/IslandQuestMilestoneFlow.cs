using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Island.Screens;

namespace Velmora.Game.Events.Island.Flows;

/// <summary>Shows how the race stands, with the last step where that has not been seen.</summary>
public sealed class IslandQuestMilestoneFlow : IslandQuestFlow
{
    protected override async Task run()
    {
        var (popup, previous) = (screen.showPopupWithState(IslandQuestPopupState.PROGRESS), _holder.getPreviousData());
        if (popup == null)
            return;
        // Every reply makes a new state, also where nobody has moved.
        if (previous.id == data.id && (previous.platform, previous.getPlayersLeft()) != (data.platform, data.getPlayersLeft()))
            await popup.showProgress(data, previous);
        else
            popup.showStaticAvatars(data);
        _holder.resetPreviousData();
        await popup.closed();
        if (data is not { complete: true, joined: true } || !data.isPlayerLost())
            return;
        await complete();
        await refresh();
    }
}
