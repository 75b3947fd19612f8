using System.Globalization;
using Velmora.Game.Economy;

namespace Velmora.Game.Account.Login;

/// <summary>One of the two progresses that the player can keep.</summary>
public sealed class ConflictPanel : Component
{
    [Field] private readonly bool _isRemote = false;
    [Field] private readonly Label? _levelLabel = null;
    [Field] private readonly Label? _coinsLabel = null;
    [Field] private readonly Label? _crystalsLabel = null;
    [Field] private readonly Image? _checkmarkImage = null;

    /// <summary>Raised when the player picks this panel: true for the server's progress.</summary>
    public event Action<bool>? toggleClicked;

    public void setLevelAndCurrencies(int level, CurrencyContainer currencies)
    {
        write(_levelLabel, level);
        write(_coinsLabel, currencies.coins);
        write(_crystalsLabel, currencies.crystals);
    }

    public void selectProgress()
    {
        showCheckmark(true);
        toggleClicked?.Invoke(_isRemote);
    }

    public void dropProgress() => showCheckmark(false);

    protected override void onEnabled() => dropProgress();

    private static void write(Label? label, int value)
    {
        if (label != null)
            label.text = value.ToString(CultureInfo.InvariantCulture);
    }

    private void showCheckmark(bool isShown) => _checkmarkImage?.sceneObject.setActive(isShown);
}
