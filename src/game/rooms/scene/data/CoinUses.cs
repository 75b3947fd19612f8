using Velmora.Game.Economy.Shop;

namespace Velmora.Game.Rooms.Scene.Data;

/// <summary>Coins buy furniture, until the whole home has it.</summary>
public sealed class CoinUses(IRoomsMetadataProvider rooms) : ICoinUses
{
    public bool isAnyLeft => !rooms.getRoomIds().All(rooms.areAllItemsOpened);
}
