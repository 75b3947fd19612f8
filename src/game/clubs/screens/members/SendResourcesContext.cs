using Velmora.Game.Account.Social;
using Velmora.Game.Clubs.Core;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Clubs.Screens.Members;

/// <summary>A gift of crystals that the player is putting together.</summary>
public sealed class SendResourcesContext : DataContext
{
    public const string NAME = "sendResources";

    public SendResourcesContext()
    {
        message = "";
        choose(0);
        plusCommand = () => choose(crystals + 1);
        minusCommand = () => choose(crystals - 1);
    }

    /// <summary>Of the giver.</summary>
    public string? name { get => getValue<string>(); set => setValue(value); }

    public string? receiverName { get => getValue<string>(); set => setValue(value); }

    public IAvatarProvider? receiverAvatar { get => getValue<IAvatarProvider>(); set => setValue(value); }

    public string? message { get => getValue<string>(); set => setValue(value); }

    public int crystals { get => getValue<int>(); set => setValue(value); }

    public bool minusInteractable { get => getValue<bool>(); set => setValue(value); }

    public bool plusInteractable { get => getValue<bool>(); set => setValue(value); }

    public bool canSend { get => getValue<bool>(); set => setValue(value); }

    public Action? plusCommand { get => getValue<Action>(); set => setValue(value); }

    public Action? minusCommand { get => getValue<Action>(); set => setValue(value); }

    public Action? sendCommand { get => getValue<Action>(); set => setValue(value); }

    private void choose(int amount)
    {
        crystals = Math.Clamp(amount, 0, Club.crystals);
        canSend = minusInteractable = crystals > 0;
        plusInteractable = crystals < Club.crystals;
    }
}
