/*
 * Registers a fresh message context on each call, under the on-top name for bonus credits and the
 * common name otherwise, and then fills and triggers it.
 */
using Velmora.Game.Content.Localization;
using Velmora.Game.Core.Ui;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Economy.Purchases;

/// <summary>Shows once the price that the player can't pay.</summary>
public sealed class NotEnoughCurrencyFloatingMessage(IModel model, ILocalizationManager localizationManager)
{
    public const string Text = "Required";

    public void show(CurrencyTypes currencyType, int price)
    {
        var isOnTop = currencyType == CurrencyTypes.BONUS_CREDITS;
        var context = isOnTop ? new NotEnoughMessageOnTopContext() : new NotEnoughMessageContext();
        model.registerContext(isOnTop ? NotEnoughMessageOnTopContext.NAME : NotEnoughMessageContext.NAME, context);
        context.title = "";
        context.message = price + RichTextUtils.getIconTag(currencyType) + localizationManager.translate(Text);
        // The texts must be set by now, since turning true starts the message; false follows at
        // once, leaving the flag lowered.
        context.show = true;
        context.show = false;
    }
}
