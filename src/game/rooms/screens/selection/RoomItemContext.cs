/*
 * Holds the state that one room card binds to, and turns presses on it into events that
 * RoomsContext handles. fill copies the room's progress, pictures and box counts from the metadata
 * and has to be called again when they change; nothing here watches them. The animation state
 * passed to it decides the checkmark and whether an unlocking animation plays. Selection, select
 * mode and rating are set from outside. A card for rooms to come carries commingSoon in place of a
 * real room.
 */
using System.Runtime.CompilerServices;
using Velmora.Game.App.Contexts;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Localization;
using Velmora.Game.Rooms.Scene.Data;
using Velmora.Game.Rooms.Screens.Special;

namespace Velmora.Game.Rooms.Screens.Selection;

/// <summary>One card in the choice of rooms.</summary>
public class RoomItemContext : LocalizedContext
{
    public const string NAME = "roomitem";

    private const int MOST_STARS = 5;

    private readonly int _roomId;

    public RoomItemContext(int roomId, ILocalizationManager localizationManager, bool visible) : base(localizationManager)
    {
        _roomId = roomId;
        // The commands look the events up when they are pressed, so handlers may be added after
        // the card is built, and a press without any does nothing.
        this["commandSelectRoom"] = () => onRoomSelected?.Invoke(this, roomId);
        this["commandClickRoom"] = () => onItemClicked?.Invoke(roomId);
        this["commandResetRoom"] = () => onRoomReset?.Invoke(roomId);
        this["commandBeginRoom"] = () => onRoomBegin?.Invoke(roomId);
        this["itemsColor"] = Color.fromBytes(43, 115, 176, 255);
        this["backColor"] = this["roomNameColor"] = Color.white;
        this["bottomBgColor"] = Color.fromBytes(193, 251, 255, 156);
        this[nameof(visible)] = visible;
        // A new card starts without marks; fill sets revealed, and the list sets selected and
        // selectMode afterwards.
        showItemsCheckmark = revealed = selected = selectMode = seen = isWithinScreenBounds = false;
        rating = 0;
    }

    public event Action<int>? onItemClicked;

    public event Action<RoomItemContext, int>? onRoomSelected;

    public event Action<int>? onRoomReset;

    public event Action<int>? onRoomBegin;

    /// <summary>
    /// CloseToOpenAnimationStart and UnlockCardAnimationStart make fill play an animation on a card
    /// that isn't locked; the other three only decide the checkmark.
    /// </summary>
    public enum RoomItemAnimationState
    {
        NoIndicators = 0,
        UsualMode = 1,
        CloseToOpenAnimationStart = 2,
        CheckmarkAnimationStart = 3,
        UnlockCardAnimationStart = 4,
    }

    /// <summary>It has to wait for the room that is being furnished.</summary>
    public bool locked { get => isSet(); private set => setValue(value); }

    public bool open { get => isSet(); private set => setValue(value); }

    public bool inProgress { get => isSet(); private set => setValue(value); }

    /// <summary>All its furniture stands.</summary>
    public bool furnished { get => isSet(); private set => setValue(value); }

    /// <summary>Furnished, and all its animations bought.</summary>
    public bool complete { get => isSet(); private set => setValue(value); }

    public bool loading { get => isSet(); private set => setValue(value); }

    /// <summary>
    /// Such a card has the room id 0, so code that walks the cards checks this flag before it takes
    /// the id for a room's.
    /// </summary>
    public bool commingSoon { get => isSet(); private set => setValue(value); }

    /// <summary>
    /// Follows the box counts given to setItemsOpened, whereas furnished changes only in fill.
    /// After a call of setItemsOpened alone the two may differ.
    /// </summary>
    public bool itemsFilled { get => isSet(); private set => setValue(value); }

    public bool revealed { get => isSet(); private set => setValue(value); }

    public bool showItemsCheckmark { get => isSet(); private set => setValue(value); }

    public bool selected { get => isSet(); set => setValue(value); }

    /// <summary>It can be begun.</summary>
    public bool selectMode { get => isSet(); set => setValue(value); }

    public bool visible => isSet();

    /// <summary>It has been on screen.</summary>
    public bool seen { get => isSet(); set => setValue(value); }

    public bool isWithinScreenBounds { get => isSet(); set => setValue(value); }

    public int rating
    {
        get => getValue<int>();
        set
        {
            // Kept between 0 and 5: 7 becomes 5, and -1 becomes 0 with "rated" false.
            setValue(Math.Clamp(value, 0, MOST_STARS));
            this["rated"] = value > 0;
        }
    }

    /// <summary>The card that stands for the rooms to come.</summary>
    public static RoomItemContext createCommingSoonItem(ILocalizationManager localizationManager) =>
        new(0, localizationManager, true) { commingSoon = true };

    public int getRoomId() => _roomId;

    public void enterSelectMode() => selectMode = true;

    public void exitSelectMode() => selectMode = false;

    /// <summary>Shows the room as it stands now.</summary>
    public void fill(IRoomsMetadataProvider rooms, RoomItemAnimationState state)
    {
        // Sets locked, which the choice of animation at the end of this method relies on.
        showNameAndLock(rooms);
        // One status feeds all three flags, so at most one of them is true.
        var status = rooms.roomsProgression.getProgressionStatus(_roomId);
        (open, inProgress, complete) =
            (status == RoomProgressionStatus.Open, status == RoomProgressionStatus.InProgress, status == RoomProgressionStatus.Complete);
        // Has to be known before showPictures, which picks the finished picture or the bare
        // background by it.
        furnished = rooms.areAllItemsOpened(_roomId);
        showPictures(rooms);
        this["animtedItemsUnlocked"] = GameSession.service<IFeatureStatusProvider>().isFeatureUnlocked(GameFeatures.ANIMATION_CREDITS);
        setRoomItemState(state);
        (loading, revealed) = (rooms.isLoading(_roomId), true);
        setItemsOpened((rooms.getOpenBoxesCount(_roomId), rooms.getTotalBoxesCount(_roomId)));
        if (!locked && state is RoomItemAnimationState.CloseToOpenAnimationStart or RoomItemAnimationState.UnlockCardAnimationStart)
            play(state == RoomItemAnimationState.CloseToOpenAnimationStart ? "closed" : "closeToOpen");
    }

    /// <summary>
    /// Fills only the texts and the lock, and leaves loading on, since there is no progress or
    /// picture to show.
    /// </summary>
    public void fillAsCommingSoonItem(IRoomsMetadataProvider rooms)
    {
        loading = true;
        showNameAndLock(rooms);
    }

    public void setRoomItemState(RoomItemAnimationState state)
    {
        // The two unlocking states leave the checkmark as it was: a card that shows it keeps it
        // through CloseToOpenAnimationStart, while UsualMode would take it away.
        if (state is RoomItemAnimationState.NoIndicators
            or RoomItemAnimationState.UsualMode or RoomItemAnimationState.CheckmarkAnimationStart)
            showItemsCheckmark = state == RoomItemAnimationState.CheckmarkAnimationStart;
    }

    public void setItemsOpened((int opened, int total) boxes)
    {
        // Text, bar and itemsFilled come from the same pair of counts, so they can't contradict
        // each other.
        var progress = new RoomProgressionInfo(boxes);
        this["boxesOpened"] = progress.getProgressText();
        this["boxesProgressBar"] = progress.getProgress();
        itemsFilled = progress.isProgresFilled();
    }

    /// <summary>
    /// The compiler passes the name of the calling property, which is therefore also the key that
    /// bindings use; renaming a property renames its key. A value that is null or not a bool reads
    /// as false.
    /// </summary>
    private bool isSet([CallerMemberName] string name = "") => this[name] is true;

    private void showNameAndLock(IRoomsMetadataProvider rooms)
    {
        setLocalizedValue(rooms.getRoomDescription(_roomId), "text");
        setLocalizedValue(rooms.getRoomName(_roomId), "name");
        locked = rooms.roomsProgression.isLocked(_roomId);
    }

    private void showPictures(IRoomsMetadataProvider rooms)
    {
        var pictures = rooms.getRoomPreviewResources(_roomId);
        this["image"] = furnished ? pictures.getFinishedSprite() : pictures.getBackgroundSprite();
        // Derived from the picture just chosen, so it must be set after "image".
        this["hasImage"] = this["image"] != null;
        this["character"] = pictures.getCharacterSprite();
        registerContext("favorites", FavoriteItemContext.listOf(_roomId, rooms));
    }

    /// <summary>Emptied at once, or the card would play it again whenever it is shown.</summary>
    private void play(string trigger)
    {
        this["cardUnlockedResetTrigger"] = trigger;
        this["cardUnlockedSetTrigger"] = trigger;
        this["cardUnlockedResetTrigger"] = this["cardUnlockedSetTrigger"] = "";
    }
}
