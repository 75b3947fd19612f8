using Velmora.Game.Inbox.Messages;

namespace Velmora.Game.Inbox.Screens;

/// <summary>The row of a gift of crystals.</summary>
public sealed class ResourceGiftItemContext(ResourcesGiftMessage gift)
    : GlobalMessageItemContext("gift_", gift, gift.content.name, gift.content.message)
{
    public int amount { get => getValue<int>(); set => setValue(value); }
}
