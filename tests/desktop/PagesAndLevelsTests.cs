using Velmora.Engine;
using Velmora.Game.Account.Login;
using Velmora.Game.App.Scenes;
using Velmora.Game.App.Session;
using Velmora.Game.Economy;
using Velmora.Game.Economy.Lives;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Economy.Rewards.Chest;
using Velmora.Game.Level;
using Velmora.Game.Match3.Boosters;
using Velmora.Game.Net.Screens;
using Velmora.Game.Ui.Popups;
using Velmora.Tools.Sheets;
using Xunit;
using static Velmora.Tests.Desktop.BoosterGame;
using static Velmora.Tests.Desktop.RoomGame;

namespace Velmora.Tests.Desktop;

/// <summary>The room and a level share the screen, and no page of one is left lying on the other.</summary>
[Collection(nameof(Long))]
public sealed class PagesAndLevelsTests
{
    private const int LEVEL = 29;

    /// <summary>What the game itself has to say may also lie on a level.</summary>
    private static readonly Type[] _notices =
    [
        typeof(AccountConflictPopup), typeof(AssetLoadErrorPopup), typeof(ConnectionUnavailableScreen), typeof(ErrorPopup), typeof(LoadingScreen),
        typeof(MandatoryUpdatePopup), typeof(NoInternetConnectionPopup), typeof(ReconnectionScreen), typeof(SceneTransitionScreen),
    ];

    private static ILivesManager lives => service<ILivesManager>();

    private static ICurrencyManager purse => service<ICurrencyManager>();

    private static (int crystals, int coins, int lives, int boosters) goods => (purse.getCurrency(CurrencyTypes.CRYSTALS),
        purse.getCurrency(CurrencyTypes.COINS), lives.getLives(), player.preGameBoosters.getOverallCountByType(PreGameBoosterTypes.RAINBOW));

    /// <summary>Tries every page there is, and so also those to come.</summary>
    /// <param name="comesLate">Whether the page opens while the curtains already close, and not under the one that starts the level.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void whateverIsOpenInTheRoomALevelHasTheScreenToItself(bool comesLate) => play(null, async game =>
    {
        goTo(LEVEL);
        refillLives();
        player.preGameBoosters.addBoostersByType(PreGameBoosterTypes.RAINBOW, 1);
        var faults = new List<string>();
        foreach (var page in typeof(BasePopup).Assembly.GetTypes().Where(type => isPage(type) && (comesLate || !isGift(type))))
        {
            if (!comesLate)
                open(page);
            await game.seconds(1);
            var before = goods;
            GameSession.Instance!.getPopupManager().showPopup<StartLevelPopup>();
            // From a level that was left before the first move it comes back as it was.
            if (!player.preGameBoosters.isEnabled((int)PreGameBoosterTypes.RAINBOW))
                await game.tap("BoosterRow/Rainbow");
            await game.tap("StartLevel");
            await game.seconds(0.2f);
            if (comesLate)
                open(page);
            await game.shown("LevelView");
            await game.gone("SceneTransitionScreen");
            await rest(game);
            if (game.world.findAll<BasePopup>() is { Count: > 0 } left)
            {
                faults.Add($"{page.Name} leaves {string.Join(" and ", left.Select(static popup => popup.name))} on the level");
                left.ForEach(static popup => popup.sceneObject.setActive(false));
            }
            if (goods != before with { boosters = 0 })
                faults.Add($"With {page.Name}, {before} has become {goods} in the level");

            await leave(game);
            await game.gone("LevelView");
            if (goods != before)
                faults.Add($"With {page.Name}, {before} has become {goods} after the level");
            if (game.world.findAll<BasePopup>().Count > 0)
                faults.Add($"{page.Name} is back after the level");
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    });

    /// <summary>They come back from there to the lives, and have not said that they want to play with the one that there is.</summary>
    [Fact]
    public void aLifeThatComesByItselfCallsNobodyOutOfTheShop() => play(null, async game =>
    {
        lives.removeAllLives();
        purse.remove(CurrencyTypes.CRYSTALS, goods.crystals);
        await game.tap("RoomHud/Play/Body");
        await game.tap("StartLevel");
        await game.shown("MoreLivesPopup");
        await game.seconds(1);
        lives.addLives(1);
        await game.tap("MoreLivesPopup/Panel/Body/Buy");
        await game.seconds(3);
        Assert.Null(game.world.find("LevelView"));
        await game.tap("ShopPopup/Screen/Close");
        await game.tap("MoreLivesPopup/Panel/Close");
        await game.gone("MoreLivesPopup");
        await enterLevel(game);
    });

    private static void open(Type page)
    {
        Openings.open(page);
        // The offer of lives is shown without any.
        refillLives();
    }

    private static void refillLives()
    {
        lives.removeAllLives();
        lives.addLives(3);
    }

    private static bool isPage(Type type) => type.IsSubclassOf(typeof(BasePopup)) && !type.IsAbstract && !_notices.Contains(type)
        && !type.IsAssignableTo(typeof(ILevelPopup)) && type != typeof(StartLevelPopup) && type != typeof(FailLevelPopup);

    /// <summary>They lie on top until the player has taken them.</summary>
    private static bool isGift(Type type) => type.IsAssignableTo(typeof(UniversalRewardPopup)) || type == typeof(ShowRewardsPopup);
}
