using Velmora.Game.Rooms.Scene.Cameras;
using Velmora.Game.Rooms.Scene.Items;

namespace Velmora.Game.Rooms.Scene.Data;

/// <summary>Owns the room in the scene: its description, its save and the item that the player is busy with.</summary>
public interface IRoomDataManager
{
    Action roomInitedCallback { get; set; }

    /// <summary>A piece of furniture has appeared for the first time.</summary>
    event Action itemOpenedCallback;

    /// <summary>Another variant was chosen; raised again when that has appeared.</summary>
    event Action itemReopenedCallback;

    Action onBoxOpened { get; set; }

    /// <summary>Called with the id of the reward that a favourite has paid.</summary>
    Action<int> favoriteItemOpenedCallback { get; set; }

    /// <summary>Animation credits that a favourite has paid, in a gift that the player has yet to be shown.</summary>
    int creditsInGift { get; }

    Action roomFirstTimeOpened { get; set; }

    Action roomCompleted { get; set; }

    Action currentItemChanged { get; set; }

    event Action<(string itemId, int price)> variantBought;

    ScrollRules scrollRules { get; }

    IRoomItem? currentItem { get; }

    RoomItemConfig? currentConfig { get; }

    /// <summary>Null until the room is built, as is its progression.</summary>
    RoomPrefab currentRoom { get; }

    RoomConfig currentRoomConfig { get; }

    IRoomProgression roomProgression { get; }

    /// <summary>A dialogue has ended. Until the first has, the room counts as new, and a game that was closed begins it again.</summary>
    void onStoryTold();

    /// <summary>Builds the current room from its package and its save.</summary>
    void init();

    /// <summary>Shows what was furnished on another device meanwhile. False where that takes a room that is built anew.</summary>
    bool catchUp();

    /// <summary>Puts away the question whether to play for a keepsake that has been won on another device.</summary>
    void withdrawWonOffer();

    IRoomItem? getItem(string id);

    bool isRoomItemOpened(string id);

    /// <summary>Saves a box as the player's the moment that it is paid for, however long its opening takes.</summary>
    void keepBoughtBox(RoomItemConfig box);

    void openItem(RoomItemConfig itemConfig, int variant);

    /// <summary>The gift of a favourite is shown now, so that what lies in it can be spent.</summary>
    void handOverGift();

    /// <summary>Shows another variant. One that still has to be bought is only tried on, not saved.</summary>
    void reopenItem(RoomItemConfig itemConfig, int variant);

    void openAllItems();

    void hideItemIcons();

    /// <summary>Offers what opens next.</summary>
    void showOpenItems();

    void showBlueprint(float duration);

    void hideBlueprint();

    bool isAnyCustomizableItemOpened();

    bool areAllItemsOpened();

    void unSubscribe();

    void setCurrentAssetAndConfig(RoomItemConfig? config);

    bool isItemBought(string id, int variant);

    /// <summary>Pays animation credits for a variant. False when they are too few, or it was bought before.</summary>
    bool buyItem(string id, int price, int variant);

    int getRoomAssetID();

    void addSpecialItemToCurrentRoom(string id, int index);
}
