using Velmora.Desktop;
using Velmora.Engine;
using Velmora.Game.Account.Levels;
using Velmora.Game.App.Registry;
using Velmora.Game.App.Scenes;
using Velmora.Game.App.Session;
using Velmora.Game.Economy;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Matching.Hints;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Scene;
using Velmora.Game.Rooms.Scene;
using Xunit;

namespace Velmora.Tests.Desktop;

public sealed class RoomTests : IDisposable
{
    private readonly string _folder = Path.Combine(Path.GetTempPath(), "velmora-test-" + Guid.NewGuid().ToString("N"));

    private static LevelController level => World.current.find<GameManager>()!.levelController!;

    private static ILivesManager lives => GameSession.getServiceLocator().getService<ILivesManager>();

    private static ICurrencyManager wallet => GameSession.getServiceLocator().getService<ICurrencyManager>();

    public void Dispose() => Directory.Delete(_folder, true);

    [Fact]
    public void playLeadsIntoALevelAndBackWhichCostsNothingBeforeTheFirstMove() => play(async game =>
    {
        await enterLevel(game);
        await game.tap("LeaveLevel");
        await game.shown("LivingRoom");
        await game.gone("LevelView");
        await enterLevel(game);
        Assert.Equal(5, lives.getLives());
    });

    [Fact]
    public void coinsOfAWonLevelStayAndALostOneCostsALifeThatComesBack()
    {
        play(async game =>
        {
            await enterLevel(game);
            await win(game);
            await game.shown("LivingRoom", 60);
            Assert.Equal((128, 308, 5), (wallet.getCurrency(CurrencyTypes.COINS), wallet.getCurrency(CurrencyTypes.CRYSTALS), lives.getLives()));
            Assert.Equal("128", game.find("CoinsMeter/Body/Value").get<Label>()!.text);

            await enterLevel(game);
            await rest(game);
            var (from, to) = findMove();
            await game.drag(game.find($"Cell_{from.x}_{from.y}"), game.find($"Cell_{to.x}_{to.y}"));
            await rest(game);
            await game.tap("LeaveLevel");
            await game.shown("LivingRoom");
            Assert.Equal(4, lives.getLives());
            await game.seconds(1);
        });
        play(async game =>
        {
            Assert.Equal((128, 308, 4), (wallet.getCurrency(CurrencyTypes.COINS), wallet.getCurrency(CurrencyTypes.CRYSTALS), lives.getLives()));
            // The clock of each test begins anew, a little before the life was lost.
            await game.seconds(1400);
            Assert.Equal(5, lives.getLives());
        });
    }

    [Fact]
    public void aLevelThatCannotBeHadLeadsBackToTheRoom() => play(async game =>
    {
        game.expectError("LevelVO loading failed");
        await game.seconds(0.6f);
        await game.tap("RoomHud/Play/Body");
        await game.seconds(0.5f);
        var services = GameSession.getServiceLocator();
        services.tryToUnregisterService<ILevelLoader>();
        services.registerService<ILevelLoader>(new NoLevels());
        await game.tap("StartLevel");
        await game.shown("ErrorPopup");
        await game.shown("LivingRoom");
        await game.gone("LevelView");
        Assert.Equal(5, lives.getLives());
    });

    private sealed class NoLevels : ILevelLoader
    {
        public LevelVO? load(LevelID levelId) => null;
    }

    /// <summary>Starts the game on this test's files and goes on in the room.</summary>
    private void play(Func<GameDriver, Task> story) => GameDriver.play(async game =>
    {
        DesktopGame.start(game.world);
        await game.until(static () => World.current.find("Accept") != null || World.current.find("Play") != null, "the lobby");
        if (World.current.find("Accept") != null)
            await game.tap("Accept");
        await game.shown("Play");
        await game.gone("SceneTransitionScreen");
        await game.seconds(1.5f);
        await game.tap("Play");
        await game.until(static () => SceneSwitcher.current == nameof(Scenes.RoomScene), "the room");
        await game.until(static () => RoomSceneManager.findInstance() is { isRoomInited: true }, "the room to be ready");
        await game.gone("SceneTransitionScreen");
        await game.seconds(1.5f);
        await story(game);
    }, new WorldOptions { dataFolder = _folder });

    private static async Task enterLevel(GameDriver game)
    {
        await game.seconds(0.6f);
        await game.tap("RoomHud/Play/Body");
        await game.seconds(0.5f);
        await game.tap("StartLevel");
        await game.shown("LevelView");
        await game.gone("SceneTransitionScreen");
        await game.until(static () => level.isFullyGenerated, "the field");
    }

    private static async Task win(GameDriver game)
    {
        while (level.currentStatus == SessionStatus.PLAY && !level.isWinPending)
        {
            await rest(game);
            if (level.isWinPending || level.currentStatus != SessionStatus.PLAY)
                return;
            if (level.levelHistory.countOfMoves < 3)
                level.levelHistory.addMoreMoves(5);
            swap();
            await game.frames(10);
        }
    }

    private static Task rest(GameDriver game) => game.until(
        static () => level.isWinPending || level.currentStatus != SessionStatus.PLAY || level.levelModel.isGameFieldStable() && level.commandFlowController.isWaitingUserInput(),
        "the field to rest", 60);

    private static void swap()
    {
        var (from, to) = findMove();
        level.commandFlowController.switchEntities(level.levelModel.getCell(from)!, level.levelModel.getCell(to));
    }

    private static (GridPosition from, GridPosition to) findMove()
    {
        var move = level.commandRunner.getCommand<SearchMatchesCommand>(CommandTypes.SEARCH_MATCHES)!.findAllPossibleCombinations()[0];
        return (move.getSwitchPosition(), move.getSwitchDestinationPosition());
    }
}
