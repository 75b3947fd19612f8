namespace Velmora.Game.Economy.Wallet;

/// <summary>Which meters the wallet bar shows above a popup.</summary>
public sealed class TopPanelState(bool showLives, params CurrencyTypes[] currencies)
{
    private readonly Dictionary<CurrencyTypes, bool> _currencies = Enum.GetValues<CurrencyTypes>()
        .ToDictionary(static x => x, currencies.Contains);

    // Each is a state of its own, since it can be changed.
    public static TopPanelState SHOW_CRYSTALS_ONLY => new(false, CurrencyTypes.CRYSTALS);

    public static TopPanelState SHOW_LIVES_AND_CRYSTALS => new(true, CurrencyTypes.CRYSTALS);

    public static TopPanelState SHOW_LIVES_ONLY => new(true);

    public static TopPanelState SHOW_TICKETS_ONLY => new(true, CurrencyTypes.TICKETS);

    public bool showLives { get; } = showLives;

    public IReadOnlyDictionary<CurrencyTypes, bool> currencies => _currencies;

    public TopPanelState setCurrencyToShow(CurrencyTypes currency, bool value)
    {
        _currencies[currency] = value;
        return this;
    }
}
