using Velmora.Desktop;
using Velmora.Engine;
using Velmora.Game.Account.Levels;
using Velmora.Game.Account.Progress;
using Velmora.Game.Account.Social.Facebook;
using Velmora.Game.App.Scenes;
using Velmora.Game.App.Session;
using Velmora.Game.Core.Events;
using Velmora.Game.Events;
using Velmora.Game.Events.Framework;
using Velmora.Game.Level.Scene;
using Velmora.Game.Level.Tutorial;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Matching.Hints;
using Velmora.Game.Rooms.Scene;
using Scenes = Velmora.Game.App.Scenes.Scenes;

namespace Velmora.Tools.Trial;

/// <summary>One start of the game, and what a player does until it ends.</summary>
public sealed class Sitting(GameDriver game)
{
    /// <summary>What brings a gift or leads on, wherever it comes up.</summary>
    private static readonly string[] _answers = ["OpenGift", "Card/Claim", "ClaimChest", "Collect", "Everywhere"];

    private readonly List<Holding> _stages = [];

    public GameDriver game { get; } = game;

    /// <summary>The moments at which a part of the deed was done: whoever goes then keeps that part, and nothing of the next.</summary>
    public IReadOnlyList<Holding> stages => _stages;

    /// <summary>Since when each payment stands for itself; null before.</summary>
    public double? luckySince { get; private set; }

    public static PlayerData player => get<IPlayerPersistenceManager>().player;

    public LevelController level => game.find<GameManager>().levelController!;

    public static T get<T>() => GameSession.service<T>();

    /// <summary>Starts the game, goes into the room and does something there. Then the window is closed.</summary>
    /// <returns>When that was.</returns>
    public static DateTime play(string folder, string cache, DateTime start, Func<Sitting, Task> story)
    {
        var end = start;
        GameDriver.play(async game =>
        {
            // The game may end while a request is on its way.
            game.expectError("faced disconnect while sending");
            game.world.settings.setInt(RoomStory.SETTING, 0);
            game.world.settings.setInt(FacebookLoginPopupTriggerpoint.LAST_OFFER_KEY, int.MaxValue);
            game.world.settings.setInt(TutorialManager.ENABLED_SETTING, 0);
            DesktopGame.start(game.world);
            var me = new Sitting(game);
            await me.comeIn();
            await story(me);
            end = game.world.clock.utcNow;
        }, new WorldOptions { dataFolder = folder, cacheFolder = cache, startUtc = start });
        return end;
    }

    /// <summary>Goes from the title screen into the room.</summary>
    public async Task comeIn()
    {
        while (SceneSwitcher.current != nameof(Scenes.RoomScene) || RoomSceneManager.findInstance() is not { isRoomInited: true })
            if (!await tapAny("Accept", "Play"))
                await game.frames(6);
        await game.gone("SceneTransitionScreen");
    }

    /// <summary>Notes that a part of the deed is done.</summary>
    public void endStage() => _stages.Add(Holding.look(game.world));

    /// <summary>Notes that what is still to come depends on the luck of the game.</summary>
    private void leaveToLuck()
    {
        endStage();
        luckySince = game.world.clock.realTime;
    }

    /// <summary>Takes every gift and closes whatever comes, until the room is left alone.</summary>
    public async Task settle()
    {
        for (var (frame, calm) = (0, 0); calm < 90; frame++)
        {
            if (frame > 9000)
                throw new DriverFailure("The room doesn't come back.");
            calm = get<EventStage>().isRoomFree ? calm + 1 : 0;
            if (frame % 20 != 19 || calm > 0)
                await game.frames();
            else if (!await tapAny())
                await game.press(Key.Escape);
        }
    }

    /// <summary>Takes every gift until a popup of the level has gone.</summary>
    public async Task takeGifts(string popup)
    {
        for (var second = 0; game.world.find(popup) != null; second++)
        {
            if (second > 30)
                throw new DriverFailure($"{popup} stays.");
            await tapAny();
            await game.seconds(1);
        }
    }

    /// <summary>Takes what is offered, or else the first of these that a click reaches.</summary>
    private async Task<bool> tapAny(params string[] others)
    {
        foreach (var name in _answers.Concat(others))
            if (game.reachable(name) is { } target)
            {
                await game.tap(game.placeOf(target));
                return true;
            }
        return false;
    }

    public async Task tapAll(params string[] names)
    {
        foreach (var name in names)
        {
            await game.tap(name, 30);
            await game.seconds(0.5f);
        }
    }

    public static void goTo(int level) => get<ILevelProgression>().setCurrentLevel(level, 1);

    public async Task enterLevel(params string[] boosters)
    {
        await tapAll(["RoomHud/Play/Body", .. boosters.Select(static booster => "BoosterRow/" + booster), "StartLevel"]);
        await waitForLevel();
    }

    public async Task waitForLevel()
    {
        await game.shown("LevelView");
        await game.gone("SceneTransitionScreen");
        await game.until(() => level.isFullyGenerated, "the field");
        await rest();
    }

    /// <summary>Reaches all goals with the next move.</summary>
    public async Task win(int movesLeft)
    {
        foreach (var goal in level.levelModel.targets!.levelTargets.Values)
            goal.currentCount = goal.limitCount;
        level.levelHistory.setMovesCount(movesLeft + 1);
        swap();
        await game.until(() => level.isWinPending, "the win");
        leaveToLuck();
    }

    /// <summary>Lets the game show the win, and goes back to the room with all that it brings.</summary>
    public async Task watchWin()
    {
        await game.shown("WinPopup", 120);
        await game.seconds(5);
        await settle();
    }

    /// <summary>Makes the last move, which isn't enough.</summary>
    public async Task runOutOfMoves()
    {
        level.levelHistory.setMovesCount(1);
        swap();
        await game.shown("PreFailPopup", 60);
    }

    public async Task leaveLevel()
    {
        await tapAll("Gear", "LeaveLevel", "ExitLevelPopup/Panel/Body/Leave");
        await game.gone("LevelView");
    }

    public async Task goToRoom(int roomId)
    {
        if (get<IRoomManager>().currentRoomId == roomId)
            return;
        var old = RoomSceneManager.findInstance();
        get<IRoomManager>().setCurrentRoomId(roomId);
        get<ISceneLoader>().loadScene(Scenes.RoomScene);
        await game.until(() => !Lifetime.exists(old) && RoomSceneManager.findInstance() is { isRoomInited: true }, "the room " + roomId);
        await game.seconds(1.5f);
    }

    /// <summary>Takes part in events that are offered.</summary>
    public async Task join(params GameEventType[] types)
    {
        await tapAll("SelectionIcon/Main");
        var cards = game.find("Offers").getAllInChildren<Toggle>();
        foreach (var type in types)
            await game.tap(cards.Select(card => card.sceneObject.child(type.ToString())!).Single(static face => face.isActive));
        await tapAll("Choosing/Start");
        foreach (var _ in types)
        {
            await tapAll("Intro/Start");
            await game.press(Key.Escape);
            await game.seconds(0.5f);
        }
        await settle();
    }

    public void swap()
    {
        var move = level.commandRunner.getCommand<SearchMatchesCommand>().findAllPossibleCombinations()[0];
        level.cellTouchHandler(level.levelModel.getCell(move.getSwitchPosition())!, move.getSwitchDestinationPosition() - move.getSwitchPosition());
    }

    public async Task rest()
    {
        await game.frames(10);
        await game.until(() => level.levelModel.isGameFieldStable() && level.commandFlowController.isWaitingUserInput(), "the field to rest", 60);
    }

    /// <summary>Tells the live events of won levels without playing them.</summary>
    public async Task winQuickly(int levels)
    {
        for (var i = 0; i < levels; i++)
        {
            get<IEventManager>().invoke(GameSceneEvents.LevelStarted);
            get<IEventManager>().invoke(GameSceneEvents.LevelWon);
            await game.frames(8);
        }
        await game.seconds(1);
    }
}
