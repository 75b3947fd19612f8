/*
 * Runs the offer from the question to the start popup. start awaits the player's answer, switches
 * the special level on or off, refreshes the level's complexity and only then opens
 * StartLevelPopup. showTimeToWinPopup turns the popup's two callbacks into one awaited answer.
 */
using Velmora.Game.Account.Levels;
using Velmora.Game.Core.Registry;
using Velmora.Game.Level;
using Velmora.Game.Level.Contexts;
using Velmora.Game.Rooms.Scene.Data;
using Velmora.Game.Rooms.Scene.Ui;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Rooms.Screens.Special;

/// <summary>Offers the room's keepsake, and on a yes leads to the special level that wins it.</summary>
public sealed class SpecialItemOpenFlow : IRoomItemOpenFlow
{
    [InjectFromServiceLocator] private readonly ILevelProgressionSwitcher _levelProgression = null!;
    [InjectFromServiceLocator] private readonly ISpecialItemDataProvider _specialItemDataProvider = null!;

    public async Task start()
    {
        var isAccepted = await showTimeToWinPopup();
        // getLevelID also saves the number, so it is asked only after a yes. A no passes zero,
        // which ends a special level that was still on.
        _levelProgression.setSpecialLevel(isAccepted ? _specialItemDataProvider.getLevelID() : 0);
        // The switch in SpecialItemLevelProgression raises no event, so the context is told by
        // hand.
        RoomScreens.model.getContext<LevelComplexityContext>(LevelComplexityContext.NAME)?.updateLevelData();
        Log.info(isAccepted ? "Show StartLevelPopup" : "TimeToWinSpecialItemPopup Closed");
        if (isAccepted)
            RoomScreens.popups.showPopup<StartLevelPopup>();
    }

    private static Task<bool> showTimeToWinPopup()
    {
        Log.info("Show TimeToWinSpecialItemPopup");
        var answer = new TaskCompletionSource<bool>();
        var popup = RoomScreens.popups.showPopup<TimeToWinSpecialItemPopup>()!;
        popup.successCallback += onSuccess;
        popup.closeCallback += onClose;
        return answer.Task;

        void onSuccess() => end(true);

        void onClose(BasePopup _) => end(false);

        // Both handlers come off before the answer is given, so a close that follows a yes isn't
        // heard as a no. The first answer stands.
        void end(bool isAccepted)
        {
            popup.successCallback = (popup.successCallback - onSuccess)!;
            popup.closeCallback = (popup.closeCallback - onClose)!;
            answer.TrySetResult(isAccepted);
        }
    }
}
