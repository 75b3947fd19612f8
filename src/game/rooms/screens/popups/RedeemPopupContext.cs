/*
 * Holds what the redeem popup shows and runs: a price, a text of amounts with icons, a flag and
 * two commands. The constructor gives all but the text a starting value; setData composes the text
 * and touches nothing else.
 */
using Velmora.Game.Core.Ui;
using Velmora.Game.Economy;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Rooms.Screens.Popups;

/// <summary>The offer to change what has run out for something else.</summary>
public sealed class RedeemPopupContext : DataContext
{
    public const string NAME = "redeemPopup";

    private const string kSizeTag = "<size=75>";

    public RedeemPopupContext() => (price, noTickets, agreeCommand, cancelCommand) = (0, false, () => { }, () => { });

    public int price { get => getValue<int>(); set => setValue(value); }

    public string? text { get => getValue<string>(); set => setValue(value); }

    public bool noTickets { get => getValue<bool>(); set => setValue(value); }

    public Action agreeCommand { get => getValue<Action>()!; set => setValue(value); }

    public Action cancelCommand { get => getValue<Action>()!; set => setValue(value); }

    /// <summary>
    /// An expired amount below 1 is left out. With 2 and 5 the text is "2 icon + 5 icon"; with 0
    /// and 5 it is only "5 icon".
    /// </summary>
    public void setData(CurrencyItem expiredCurrency, CurrencyItem additionalHelperCurrency) =>
        text = (expiredCurrency.value < 1 ? "" : write(expiredCurrency) + " + ") + write(additionalHelperCurrency);

    /// <summary>
    /// The size tags enclose only the icon, so the number keeps the size of the label.
    /// </summary>
    private static string write(CurrencyItem amount) =>
        amount.value + kSizeTag + RichTextUtils.getIconTag(amount.type) + RichTextUtils.kSizeEndTag;
}
