using Velmora.Game.Inbox.Messages;

namespace Velmora.Game.Inbox;

/// <summary>Gives the player what a grant holds.</summary>
public interface IInventoryApplicator
{
    void applyInventory(InventoryMessage inboxMessage);
}
