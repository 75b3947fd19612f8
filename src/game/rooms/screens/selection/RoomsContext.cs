/*
 * Builds the row of room cards and keeps track of the one in the middle. register creates the
 * context and calls fillContextData, which asks RoomOrder for the rooms, makes a card for each and
 * picks the first position. After that, events refresh single cards: a completed room, a loaded
 * asset or new ratings. Each change of the middle card goes through select, which sets the speed,
 * the index and the selected flags together. When the context is unregistered, letGo ends the
 * subscriptions and drops the cards.
 */
using Velmora.Game.App.Session;
using Velmora.Game.Content.Localization;
using Velmora.Game.Rooms.Scene;
using Velmora.Game.Rooms.Scene.Data;
using Velmora.Game.Rooms.Screens.Rating;
using Velmora.Game.Ui.Binding;
using static Velmora.Game.Rooms.Screens.Selection.RoomItemContext;

namespace Velmora.Game.Rooms.Screens.Selection;

/// <summary>The choice of rooms: its cards, and which of them is in the middle.</summary>
public sealed partial class RoomsContext : DataContext
{
    public const string NAME = "rooms";

    private const float GLIDING_SPEED = 5;

    private readonly IRoomsMetadataProvider _rooms;
    private readonly IRoomManager _roomManager;
    private readonly RoomRateDataHolder _ratings;
    private readonly ILocalizationManager _texts;
    private List<RoomItemContext> _cards = [];

    public RoomsContext(IRoomsMetadataProvider rooms, IRoomManager roomManager, RoomRateDataHolder ratings, ILocalizationManager texts)
    {
        (_rooms, _roomManager, _ratings, _texts) = (rooms, roomManager, ratings, texts);
        (roomSelectPopupInteractable, selectMode) = (true, false);
        this["gotoCurrentRoom"] = () => gotoRoom(getCurrentRoomId());
        // These sources are services that outlive the context, so each subscription here needs its
        // counterpart in letGo.
        rooms.roomCompleted += onRoomCompleted;
        rooms.assetLoaded += onAssetLoaded;
        ratings.onDataChanged += showRatings;
        unregistered += letGo;
    }

    public enum RoomSelectionScreenState
    {
        PROGRESS = 0,
        SELECTION = 1,
    }

    public IReadOnlyList<RoomItemContext> cards => _cards;

    public int currentRoomIndex { get => getValue<int>(); private set => setValue(value); }

    /// <summary>The list takes one over so many seconds to reach a card; with 0 it jumps.</summary>
    public float scrollSpeed { get => getValue<float>(); private set => setValue(value); }

    /// <summary>No room is being furnished, so the player chooses the next.</summary>
    public bool selectMode { get => getValue<bool>(); private set => setValue(value); }

    public bool roomSelectPopupInteractable { get => getValue<bool>(); set => setValue(value); }

    /// <summary>
    /// Reads as false until someone sets it; RoomSelectPopup does so whenever it is enabled.
    /// </summary>
    public bool closeBtnInteractable { get => this[nameof(closeBtnInteractable)] is true; set => setValue(value); }

    private static RoomsSave saves => RoomScreens.player.rooms;

    /// <summary>
    /// Built anew on each use, so it works with the player's saves as they are at that moment.
    /// </summary>
    private RoomOrder order => new(_rooms, RoomScreens.config<RoomsConfig>(), saves);

    /// <summary>Gives the screens a new one, with its cards.</summary>
    public static RoomsContext register()
    {
        var rooms = new RoomsContext(GameSession.service<IRoomsMetadataProvider>(), GameSession.service<IRoomManager>(),
            GameSession.service<RoomRateDataHolder>(), GameSession.service<ILocalizationManager>());
        RoomScreens.model.registerContext(NAME, rooms);
        rooms.fillContextData();
        return rooms;
    }

    public RoomSave getRoomSave(int roomId) => saves.getRoomSaveByRoomId(roomId);

    public int getCurrentRoomId() => _roomManager.currentRoomId;

    /// <summary>
    /// Evaluated only when it is walked, and over the cards of the moment of the call; after
    /// fillContextData an older result still walks the former cards.
    /// </summary>
    public IEnumerable<int> getSeenRooms() =>
        _cards.Where(static card => card.seen && !card.commingSoon).Select(static card => card.getRoomId());

    /// <summary>
    /// Replaces all cards, so state set on them from outside, such as seen, is lost. The order
    /// counts: selectMode decides both the title and the list of rooms, the old cards must be
    /// dropped while _cards still holds them, and the start position needs the new ones.
    /// </summary>
    public void fillContextData()
    {
        selectMode = !saves.getBegun(RoomScreens.config<RoomsConfig>()).Any();
        showTitle();
        dropCards();
        _cards = order.getRoomProgression(getCurrentRoomId(), selectMode).ConvertAll(createCard);
        if (order.endsWithComingSoon)
            _cards.Add(createCommingSoonItem(_texts));
        // Done after the last card is added, so the one for rooms to come can be brought to the
        // middle too, though it has no handlers for click, begin or reset.
        _cards.ForEach(card => card.onRoomSelected += onRoomSelected);
        registerContext("items", new DataListContext(_cards));
        setupStartScrollPosition();
    }

    public void setState(RoomSelectionScreenState state)
    {
        // Comes first because it makes new cards, whose selectMode is off and whose furnished flag
        // is fresh.
        fillContextData();
        foreach (var card in _cards)
            card.selectMode = state == RoomSelectionScreenState.SELECTION && !card.furnished && !card.commingSoon;
    }

    /// <summary>Jumps to the room to begin next, or to the one that the player is in.</summary>
    public void setupStartScrollPosition()
    {
        showTitle();
        showRatings(_ratings.getData());
        // In select mode the first unfinished room wins: standing in finished room 4 with 5 and 6
        // open, the list jumps to 5. Otherwise it is the current room, and if that has no card, as
        // with an intro area, the first unfinished one. With none of these the position stays.
        select((selectMode ? firstUnfinishedCard() : null) ?? cardOf(getCurrentRoomId()) ?? firstUnfinishedCard(), 0);
    }

    /// <summary>Jumps to the room that the player is in, if it has a card.</summary>
    public void moveToCurrentRoomItem()
    {
        showRatings(_ratings.getData());
        select(cardOf(getCurrentRoomId()), 0);
    }

    /// <summary>
    /// Glides instead of jumping; with each room furnished the list stays where it is.
    /// </summary>
    public void moveToNextRoomItem() => select(firstUnfinishedCard(), GLIDING_SPEED);

    public void updateRoomItem(int roomId, RoomItemAnimationState state) => cardOf(roomId)?.fill(_rooms, state);

    public void updateCurrentRoomItemOnPopupOpening(RoomItemAnimationState state) => updateRoomItem(getCurrentRoomId(), state);

    public void updateNextRoomItemFromFsmAction(RoomItemAnimationState state) => firstUnfinishedCard()?.fill(_rooms, state);

    public void addSpecialItemToCurrentRoom(string id, int index) => getRoomSave(getCurrentRoomId()).addSpecialItem(id, index);

    /// <summary>
    /// Null for a room that got no card, so callers have to expect that.
    /// </summary>
    private RoomItemContext? cardOf(int roomId) => _cards.Find(card => card.getRoomId() == roomId);

    /// <summary>
    /// Asks the metadata and not the card's furnished flag, which is only as fresh as the card's
    /// last fill.
    /// </summary>
    private RoomItemContext? firstUnfinishedCard() => _cards.Find(card => !card.commingSoon && !_rooms.areAllItemsOpened(card.getRoomId()));

    private RoomItemContext createCard(int roomId)
    {
        var card = new RoomItemContext(roomId, _texts, true);
        card.fill(_rooms, RoomItemAnimationState.UsualMode);
        card.onItemClicked += onItemClicked;
        card.onRoomBegin += onRoomBegin;
        card.onRoomReset += onRoomReset;
        return card;
    }

    private void showTitle()
    {
        // Without a choice to make, or with all rooms furnished, it is the home title. Otherwise
        // one fully open room is enough to speak of the next room; before that, the title is the
        // one for a first room.
        var key = !selectMode || _rooms.getRoomIds().All(_rooms.areAllItemsOpened) ? "ourHome"
            : saves.rooms.Values.Any(static save => save.isFullyOpen) ? "selectNextRoomTitle" : "selectRoomToBuildTitle";
        this["title"] = _texts.getString(key);
    }

    private void select(RoomItemContext? chosen, float speed)
    {
        if (chosen == null)
            return;
        // Set before the index, so that whoever reacts to the new index already finds the right
        // speed.
        scrollSpeed = speed;
        currentRoomIndex = _cards.IndexOf(chosen);
        // Goes over all the cards, so the former choice is cleared in the same pass.
        _cards.ForEach(card => card.selected = card == chosen);
    }

    private void onRoomSelected(RoomItemContext card, int roomId) => select(card, GLIDING_SPEED);

    /// <summary>
    /// Rooms without a rating get 0, which also clears stars shown earlier.
    /// </summary>
    private void showRatings(RoomRateData data) => _cards.ForEach(card => card.rating = data.getRatingByRoomID(card.getRoomId()));

    private void onRoomCompleted(int roomId)
    {
        // Refreshes the finished card and then the next unfinished one, whose lock may have
        // changed. The cards keep their order until fillContextData runs again.
        updateRoomItem(roomId, RoomItemAnimationState.UsualMode);
        updateNextRoomItemFromFsmAction(RoomItemAnimationState.UsualMode);
    }

    private void onAssetLoaded(int assetId)
    {
        // Several rooms can share an asset; those without a card are passed over.
        foreach (var roomId in _rooms.getRoomsWithAssetId(assetId))
            updateRoomItem(roomId, RoomItemAnimationState.UsualMode);
    }

    /// <summary>Cards follow the language until they are told that they are gone.</summary>
    private void dropCards() => _cards.ForEach(static card => card.onUnregistered());

    private void letGo()
    {
        // Without this the services would keep the context alive and go on filling cards that were
        // told they are gone.
        _rooms.roomCompleted = (_rooms.roomCompleted - onRoomCompleted)!;
        _rooms.assetLoaded = (_rooms.assetLoaded - onAssetLoaded)!;
        _ratings.onDataChanged -= showRatings;
        dropCards();
    }
}
