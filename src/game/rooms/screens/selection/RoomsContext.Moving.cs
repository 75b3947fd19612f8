/*
 * Carries out what the cards ask for. Clicking, beginning and resetting a room all end in
 * gotoRoom, which records the room as current, asks for a save and loads the room scene behind
 * curtains. Before that, onRoomBegin moves the inProgress mark and onRoomReset wipes the progress.
 * introduceRoom stands apart and shows the opening dialogue of the room that the player is already
 * in.
 */
using Velmora.Game.Account.Progress;
using Velmora.Game.App.Scenes;
using Velmora.Game.App.Session;
using Velmora.Game.Rooms.Scene;
using Velmora.Game.Rooms.Scene.Data;
using Velmora.Game.Rooms.Screens.Story;

namespace Velmora.Game.Rooms.Screens.Selection;

/// <summary>Going into a room, beginning one, and beginning one anew.</summary>
public sealed partial class RoomsContext
{
    /// <summary>
    /// Makes the first move win: once set, gotoRoom and onRoomBegin return at once.
    /// </summary>
    private bool _isLeaving;

    /// <summary>Raised with the room that the player begins, before the scene changes.</summary>
    public event Action<int>? roomBegin;

    public void onRoomReset(int roomId)
    {
        getRoomSave(roomId).resetProgress();
        GameSession.Instance!.uploadUserData(static _ => { });
        gotoRoom(roomId);
    }

    /// <summary>Lets the two show what the current room is to become, until the player has once heard them out.</summary>
    public void introduceRoom()
    {
        var save = getRoomSave(getCurrentRoomId());
        // Only a regular room that has dialogues, hasn't shown them and isn't fully open is
        // introduced.
        if (currentRoom() is not { roomType: RoomType.REGULAR } room || !room.hasDialogs() || save.dialogsShown || save.isFullyOpen)
            return;
        RoomScreens.model.registerContext(IntroDialogContext.Name,
            new IntroDialogContext(_texts, static () => RoomScreens.popups, currentRoom));
        // The mark is set on hiding, not on showing, so a dialogue broken off by leaving the game
        // comes again.
        RoomScreens.popups.showPopup<IntroDialogPopup>()!.hiddingCompleteCallback = () => keepIntroduced(room.id);
    }

    private void keepIntroduced(int roomId)
    {
        getRoomSave(roomId).dialogsShown = true;
        GameSession.service<IPlayerPersistenceManager>().saveSoon();
    }

    private RoomsConfig.Room? currentRoom() => RoomScreens.config<RoomsConfig>().getRoom(getCurrentRoomId());

    private void onItemClicked(int roomId)
    {
        // A card in select mode is started by its begin command, not by a click.
        if (cardOf(roomId) is { selectMode: true } or { locked: true })
            return;
        // In the current room it is enough to close the popup, but only if its scene is ready;
        // otherwise the scene is loaded.
        if (roomId == getCurrentRoomId() && RoomSceneManager.findInstance() is { isRoomInited: true })
            RoomScreens.model.runCommand("hideRoomSelectPopup");
        else
            gotoRoom(roomId);
    }

    private void onRoomBegin(int roomId)
    {
        if (_isLeaving)
            return;
        var begun = getRoomSave(roomId);
        // Moves the mark: if room 3 was in progress and 5 begins, 3 loses it and 5 gets it.
        foreach (var save in saves.rooms.Values)
            save.inProgress = save == begun;
        // Listeners see the new marks, but getCurrentRoomId still gives the room being left.
        roomBegin?.Invoke(roomId);
        gotoRoom(roomId);
    }

    private void gotoRoom(int roomId)
    {
        if (_isLeaving)
            return;
        _isLeaving = true;
        roomSelectPopupInteractable = false;
        _roomManager.setCurrentRoomId(roomId);
        GameSession.service<IPlayerPersistenceManager>().saveSoon();
        var curtains = RoomScreens.popups.showPopup<SceneTransitionScreen>()!;
        // Set before show, so the scene starts to load only when the curtains report that they are
        // shown.
        curtains.onShown =
            static () => GameSession.service<ISceneLoader>().loadScene(Scenes.RoomScene, static () => Log.info("Scene loading complete"));
        curtains.show();
    }
}
