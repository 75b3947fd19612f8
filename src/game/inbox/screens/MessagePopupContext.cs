using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Inbox.Screens;

/// <summary>The message that is shown alone.</summary>
public sealed class MessagePopupContext : DataContext
{
    public string messageId { get; private set; } = "";

    public string? address { get => getValue<string>(); set => setValue(value); }

    public string? message { get => getValue<string>(); set => setValue(value); }

    /// <summary>Whether another player wrote it, whose tags must stay text.</summary>
    public bool isFromPlayer { get => getValue<bool>(); set => setValue(value); }

    /// <summary>Whether there are crystals to take.</summary>
    public bool attachment { get => getValue<bool>(); set => setValue(value); }

    public int amount { get => getValue<int>(); set => setValue(value); }

    public Action? onClaim { get => getValue<Action>(); set => setValue(value); }

    public void show(GlobalMessageItemContext item, bool hasGift, int crystals)
    {
        messageId = item.messageId;
        isFromPlayer = item is ResourceGiftItemContext;
        (address, message) = (item.address, item.message);
        (attachment, amount) = (hasGift, crystals);
    }
}
