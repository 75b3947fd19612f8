using Velmora.Game.Account.Avatars;
using Velmora.Game.Account.Progress;
using Velmora.Game.App.Session;
using Velmora.Game.Core.Events;
using Velmora.Game.Events.Conflicts;
using Velmora.Game.Rooms.Scene;
using Velmora.Game.Rooms.Scene.Data;
using Velmora.Game.Rooms.Screens.Hud;
using Velmora.Game.Rooms.Screens.Popups;
using Velmora.Game.Rooms.Screens.Selection;
using Velmora.Game.Rooms.Screens.Special;
using Velmora.Game.Rooms.Screens.Story;
using Velmora.Game.Settings;
using Velmora.Game.Tracking.Triggers;

namespace Velmora.Game.Rooms.Screens;

/// <summary>What the room itself, its story and the choice of rooms need.</summary>
public sealed partial class RoomContextBinder
{
    public void showRoomBlueprint() => GameSession.service<IEventManager>().invoke(RoomSceneEvents.SHOW_BLUEPRINT);

    public void hideRoomBlueprint() => GameSession.service<IEventManager>().invoke(RoomSceneEvents.HIDE_BLUEPRINT);

    private static void bindRoom(IRoomDataManager room)
    {
        var decorItems = new DecorItemsContext(room);
        model.registerContext(RoomUIContext.NAME, new RoomUIContext(GameSession.Instance!));
        model.registerContext(RoomProgressionContext.NAME, new RoomProgressionContext(room));
        model.registerContext(DecorItemsContext.NAME, decorItems);
        add("openNextDecorItem", () =>
        {
            decorItems.fillContextData();
            RoomScreens.popups.showPopup<DecorItemsPopup>();
        });
    }

    private static void bindStory(RoomSceneManager scene, RoomsContext rooms)
    {
        model.registerContext(RoomStoryContext.NAME, new RoomStoryContext());
        model.registerContext(SpecialItemsPopupContext.NAME,
            new SpecialItemsPopupContext(GameSession.service<IRoomsMetadataProvider>(), GameSession.service<IPlayerPersistenceManager>()));
        // The rooms number their things alike.
        RoomStory.setVariable(RoomStory.BOUGHT_ITEM_ID, "");
        if (!RoomStory.isTold(scene.roomDataManager.currentRoom.sceneObject))
            return;
        if (!RoomStory.greets(scene.roomDataManager.currentRoom.sceneObject))
            rooms.introduceRoom();
        scene.roomShown += static () => RoomFacts.tell(RoomFacts.ROOM_SHOWN);
        scene.levelLeft += static () => RoomFacts.tell(RoomFacts.LEVEL_LEFT);
    }

    /// <summary>The intro area has no card, so whoever left it unfinished could never come back.</summary>
    private static void showRoomSelectionButton()
    {
        var progression = GameSession.service<IRoomsProgression>();
        RoomScreens.sceneUI!.getButtonContext(UIElement.ROOM_SELECTION).visible = !progression.isFirst()
            || progression.areAllDecorItemsOpened(progression.getCurrentRoomId()) || progression.getRoomsInProgressCount() > 0;
    }

    private void bindBlueprint(RoomSceneManager scene)
    {
        model.registerContext(BlueprintContext.NAME, new BlueprintContext(GameSession.Instance!));
        add("showRoomBlueprintImmidiately", () => scene.roomDataManager.showBlueprint(0));
        add("showRoomBlueprint", () =>
        {
            showRoomBlueprint();
            if (RoomUIManager.isInDialogs())
                scene.onBlueprintOpened();
        });
        add("hideRoomBlueprint", () =>
        {
            if (!RoomUIManager.isInDialogs())
            {
                hideRoomBlueprint();
                return;
            }
            _uiManager.gui.changeStatusOfBlueprintCloseButton(false);
            scene.roomDataManager.hideBlueprint();
            scene.onBlueprintClosed();
        });
    }

    private void bindPlayerName()
    {
        add("showPlayerNamePopup", () => _uiManager.showPopup<PlayerNamePopup>());
        add("hidePlayerNamePopup", _uiManager.hidePopup<PlayerNamePopup>);
        var progress = GameSession.service<IPlayerPersistenceManager>();
        var context = new PlayerNamePopupContext(GameSession.service<IIndexAvatarProvider>(), progress);
        context.onConfirmAction += () =>
        {
            progress.player.name = context.playerName;
            progress.saveSoon();
            TrackingEventTriggerPoint.find<PlayerNameSetTriggerPoint>()?.onSetPlayerName();
        };
        context.setPlayerName(progress.player.name ?? "");
        model.registerContext(PlayerNamePopupContext.NAME, context);
    }

    private RoomsContext bindRoomSelection(IRoomDataManager room)
    {
        var rooms = RoomsContext.register();
        room.favoriteItemOpenedCallback += _ => rooms.updateCurrentRoomItemOnPopupOpening(RoomItemContext.RoomItemAnimationState.UsualMode);
        room.roomCompleted += showRoomSelectionButton;
        showRoomSelectionButton();
        add("hideRoomSelectPopup", _uiManager.hidePopup<RoomSelectPopup>);
        add("showRoomSelectPopup", () =>
        {
            _uiManager.showPopup<RoomSelectPopup>();
            rooms.roomSelectPopupInteractable = true;
            rooms.setupStartScrollPosition();
            rooms.updateCurrentRoomItemOnPopupOpening(RoomItemContext.RoomItemAnimationState.UsualMode);
        });
        return rooms;
    }

    /// <summary>Live events hold their popups back while the settings are open.</summary>
    private void showSettingsPopup()
    {
        var flows = GameSession.service<IEventFlowConflictResolver>();
        if (!flows.isActiveFlow(EventFlowTypes.Settings))
            flows.enqueueFlow(EventFlowTypes.Settings,
                () => _uiManager.getPopup<SettingsPopup>()!.waitPopupClosing(() => flows.flowEnded(EventFlowTypes.Settings)));
        _uiManager.showPopup<SettingsPopup>();
    }
}
