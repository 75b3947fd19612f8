using Velmora.Game.App.Session;
using Velmora.Game.Economy;

namespace Velmora.Game.Debug.Labels;

/// <summary>Keeps a balance in the label on its object, since the debug panel covers the wallet.</summary>
public sealed class BalanceViewer : Component
{
    [Field] private CurrencyTypes _currency;
    [Field] private string _caption = "";

    private int? _shown;

    protected override void onFrame()
    {
        if (GameSession.Instance is not { isAuthProcessComplete: true })
            return;
        var balance = GameSession.service<ICurrencyManager>().getCurrency(_currency);
        if (balance != _shown)
            get<Label>()?.text = $"{_caption}: {balance}";
        _shown = balance;
    }
}
