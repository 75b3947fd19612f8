using Velmora.Game.Core.Ui;
using Velmora.Game.Economy;
using Velmora.Game.Rooms.Screens.Popups;
using Xunit;

namespace Velmora.Tests.Game.Rooms.Screens.Popups;

public class RedeemPopupContextTests
{
    [Theory]
    [InlineData(0, "5<size=75>T</size>")]
    [InlineData(1, "1<size=75>C</size> + 5<size=75>T</size>")]
    public void whatHasRunOutIsNamedOnlyWhereSomeOfItIsLeft(int coins, string text)
    {
        var context = new RedeemPopupContext();
        context.setData(new CurrencyItem(CurrencyTypes.COINS, coins), new CurrencyItem(CurrencyTypes.TICKETS, 5));
        Assert.Equal(text.Replace("C", RichTextUtils.getIconTag(CurrencyTypes.COINS))
            .Replace("T", RichTextUtils.getIconTag(CurrencyTypes.TICKETS)), context.text);
    }
}
