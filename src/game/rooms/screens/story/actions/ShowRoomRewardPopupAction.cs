using Velmora.Game.App.Session;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Events.Conflicts;
using Velmora.Game.Rooms.Scene.Data;
using Velmora.Game.Rooms.Scene.Ui.Flows;
using Velmora.Game.Rooms.Screens.Rating;

namespace Velmora.Game.Rooms.Screens.Story.Actions;

/// <summary>
/// Has a character hand over the gift for the finished room, and then shows the rooms to go on with. It finishes when those
/// are closed, and so ends the room's completion, behind which other flows have waited.
/// </summary>
public sealed class ShowRoomRewardPopupAction : StoryAction, INamesContent
{
    [Field] private string _name = "";
    [Field] private StoryDialogCharacters _character;
    [Field] private string _text = "";

    public IEnumerable<string> texts => [_name, _text];

    protected override void onEnter()
    {
        var flows = GameSession.service<IEventFlowConflictResolver>();
        afterwards(() =>
        {
            if (flows.isActiveFlow(EventFlowTypes.RoomCompleteFlow))
                flows.flowEnded(EventFlowTypes.RoomCompleteFlow);
        });
        var rating = RoomScreens.popups.getPopup<RoomRatePopup>(false);
        rating?.playTransitionToReward();
        var isPresented = present();
        // The gift's popup has its own bubble, so the stage is cleared behind it.
        rating?.hideWithoutAnswer();
        RoomScreens.popups.getPopup<StoryDialogPopup>(false)?.hideWithoutAnswer();
        if (!isPresented)
            finish();
    }

    private bool present()
    {
        var rewardId = RoomScreens.config<RoomsConfig>()
            .getRoom(GameSession.service<IRoomsProgression>().getCurrentRoomId())?.rewardId ?? 0;
        if (rewardId == 0 || RoomScreens.config<RewardsConfig>().getReward(rewardId) == null)
            return false;
        var character = GameSession.service<ICharactersProvider>().getCharacter(_character);
        new RoomRewardFlow(character, DialogUtils.insertPlayerName(RoomScreens.translate(_text)), RoomScreens.translate(_name),
            finish).start(rewardId);
        return true;
    }
}
