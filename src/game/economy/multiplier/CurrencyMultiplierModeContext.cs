using Velmora.Game.Core.Time;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Economy.Multiplier;

/// <summary>The small sign that says for how long coins still count double.</summary>
public sealed class CurrencyMultiplierModeContext : DataContext
{
    public const string NAME = "currencyMultiplierMode";

    public CurrencyMultiplierModeContext()
    {
        enabled = false;
        timer = "";
        setValue<Action>(onIconClicked, "iconClicked");
    }

    public bool enabled { get => getValue<bool>(); private set => setValue(value); }

    public string? timer { get => getValue<string>(); private set => setValue(value); }

    public void changeStatus(CurrencyTypes currency, bool mode) => enabled = mode;

    public void updateTimer(int sec) => timer = TimeUtils.formatHHMMSS(sec);

    /// <summary>A pulse for the view that explains the sign.</summary>
    private void onIconClicked()
    {
        var root = model!.getRootContext();
        root[NAME] = true;
        root[NAME] = false;
    }
}
