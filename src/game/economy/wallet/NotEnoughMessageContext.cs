using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Economy.Wallet;

/// <summary>Tells the player that something costs more than there is.</summary>
public class NotEnoughMessageContext : DataContext
{
    public const string NAME = "notEnoughMessage";

    public NotEnoughMessageContext() => show = false;

    public bool show { get => getValue<bool>(); set => setValue(value); }

    public string? title { get => getValue<string>(); set => setValue(value); }

    public string? message { get => getValue<string>(); set => setValue(value); }
}
