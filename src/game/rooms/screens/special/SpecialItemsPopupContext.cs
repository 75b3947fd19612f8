/*
 * Holds the list that the popup shows, one entry for each favourite of the current room. It starts
 * empty, and fillContextData replaces it as a whole.
 */
using Velmora.Game.Account.Progress;
using Velmora.Game.Rooms.Scene.Data;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Rooms.Screens.Special;

/// <summary>The favourites of the current room.</summary>
public sealed class SpecialItemsPopupContext : DataContext
{
    public const string NAME = "specialItemsPopup";

    private readonly IRoomsMetadataProvider _roomsMetadataProvider;
    private readonly IPlayerPersistenceManager _playerPersistenceManager;

    public SpecialItemsPopupContext(IRoomsMetadataProvider roomsMetadataProvider, IPlayerPersistenceManager playerPersistenceManager)
    {
        (_roomsMetadataProvider, _playerPersistenceManager) = (roomsMetadataProvider, playerPersistenceManager);
        // The getter promises a list, so there has to be one before the first fill.
        favoriteItemsInPopup = new DataListContext();
    }

    public DataListContext favoriteItemsInPopup
    {
        get => getContext<DataListContext>()!;
        private set => registerContextImplicitly(value);
    }

    /// <summary>
    /// Takes a picture of the moment: favourites found later show only after another call. With 3
    /// found out of 5, the first three entries are marked as collected.
    /// </summary>
    public void fillContextData() =>
        favoriteItemsInPopup = FavoriteItemContext.listOf(_playerPersistenceManager.player.rooms.currentRoomId, _roomsMetadataProvider);
}
