using Velmora.Game.Content.Localization;
using Velmora.Game.Core.Time;
using Velmora.Game.Economy.Wallet;
using Xunit;

namespace Velmora.Tests.Game.Economy.Wallet;

public sealed class WalletLivesTests : IDisposable
{
    private readonly Purse _purse = new();
    private readonly WalletContext _wallet;

    public WalletLivesTests()
    {
        _purse.session.serviceLocator.registerService<ILocalizationManager>(new PlainTexts());
        _purse.lives.setDefaultValues();
        _purse.lives.start();
        _wallet = new WalletContext(_purse.wallet, _purse.lives, _purse.session);
    }

    public void Dispose() => _purse.Dispose();

    [Theory]
    [InlineData(3599, "<size=34>59:59</size>")]
    [InlineData(3600, "<size=23>01:00:00</size>")]
    public void aLongTimeIsWrittenSmaller(int seconds, string expected)
    {
        _purse.stored.unlimitedModeEndTimeStamp = TimeUtils.getUnixTimestamp() + seconds;
        _wallet.updateLivesMetersValues();
        Assert.Equal((expected, "", true), (_wallet.livesMeter.text, _wallet.livesMeter.livesText, _wallet.livesMeter.unlimited));
    }

    [Theory]
    [InlineData(0, "Full", "5")]
    [InlineData(2, "Full", "7")]
    public void showsWhatWasThereUntilTheRewardArrives(int livesAboveFive, string text, string livesText)
    {
        _purse.lives.addLives(livesAboveFive);
        _purse.lives.setUnlimitedLives(30);
        _wallet.restorePreviousLivesMetersStateAndStopTimer();
        Assert.Equal((text, livesText, false), (_wallet.livesMeter.text, _wallet.livesMeter.livesText, _wallet.livesMeter.unlimited));
        _wallet.restoreCurrentLivesMeterState();
        Assert.True(_wallet.livesMeter.unlimited);
    }

    [Fact]
    public void aPopupThatFollowsAtOnceKeepsItsMetersInFront()
    {
        _wallet.showFakeTopPanel(TopPanelState.SHOW_CRYSTALS_ONLY);
        _wallet.hideFakeTopPanel();
        _purse.frames(20);
        _wallet.showFakeTopPanel(TopPanelState.SHOW_LIVES_ONLY);
        _purse.frames(60);
        Assert.Equal((true, 6, false), (_wallet.isFakeWalletBar, _wallet.livesMeter.sortingOrder, _wallet.livesMeter.interactable));

        _wallet.hideFakeTopPanel();
        _purse.frames(60);
        Assert.Equal((false, 2, true), (_wallet.isFakeWalletBar, _wallet.livesMeter.sortingOrder, _wallet.livesMeter.interactable));
    }

    private sealed class PlainTexts : ILocalizationManager
    {
        public Action<SystemLanguage> onLanguageChanged { get; set; } = _ => { };

        public string getString(string key) => key;

        public string translate(string text) => text;
    }
}
