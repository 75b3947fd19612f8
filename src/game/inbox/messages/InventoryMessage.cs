/*
 * Holds a grant of several goods at once. ApplyInventoryInboxMessageInitializer casts to this
 * class and pays the message in init, without adding a row.
 */
namespace Velmora.Game.Inbox.Messages;

/// <summary>Currencies, lives and boosters that the player gets without being asked.</summary>
public sealed class InventoryMessage : InboxMessage
{
    public Content content = new();

    public InventoryMessage() => type = InboxMessageTypes.INVENTORY;

    public InventoryMessage(string id) : this() => this.id = id;

    public sealed class Content
    {
        /// <summary>
        /// Each amount stays 0 unless it is filled, so a grant needs to name only what it gives.
        /// </summary>
        public int coins;
        public int crystals;
        public int tickets;
        public int bonusCredits;
        public int animatioinCredits;
        public int lives;
        public int rockets;
        public int bombs;
        public int gliders;
        public int rainbows;
        public int hammers;
        public int dice;
        public int trains;
        public int fireworks;

        /// <summary>Rewards of the configuration.</summary>
        public List<int> rewardIds = [];
    }
}
