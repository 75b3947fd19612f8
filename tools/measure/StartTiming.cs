using System.Diagnostics;
using System.Numerics;
using System.Reflection.PortableExecutable;
using Velmora.Desktop;
using Velmora.Game.Account.Levels;
using Velmora.Game.App.Scenes;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Registry;
using Velmora.Game.Level.Scene;
using Velmora.Game.Level.Tutorial;
using Velmora.Game.Match3.View;
using Velmora.Game.Rooms.Scene;
using Velmora.Game.Rooms.Scene.Data;
using Velmora.Game.Tracking;

namespace Velmora.Tools.Measure;

/// <summary>
/// Walks the game in its window from the start through a won level and all rooms. It takes minutes, and each thing is printed as soon
/// as it is known: for how long a player waits, what the game costs at rest, what it keeps, and which frames were the longest.
/// </summary>
/// <param name="part">"short" ends when Play can be pressed, "rest" then only looks at what the game costs at rest.</param>
internal sealed class StartTiming(string? part) : Measurement
{
    private const double MOST_TO_LOBBY = 2500, LONGEST_FRAME = 33;
    private const int SHOWN_FRAMES = 4;

    private readonly Stopwatch _watch = Stopwatch.StartNew();
    private readonly List<(double at, FrameCost cost, Spent spent)> _frames = new(4096);
    private readonly List<string> _steps = [];
    private readonly RestTiming _rest = new();
    private double _beforeWatch;
    private Spent _spent;
    private string _stretch = "start to lobby";
    private double _firstPicture;
    private double _lobby;
    private double _longestFrame;
    private bool _isTelling;
    private int _pictures;
    private int _late;

    private double now => _beforeWatch + _watch.Elapsed.TotalMilliseconds;

    public override void onPicture(FrameCost cost)
    {
        var spent = Spent.now;
        if (_firstPicture == 0)
            _firstPicture = now;
        else if (_stretch.Length > 0 && !_isTelling)
            _frames.Add((now, cost, spent - _spent));
        _pictures++;
        _late += Drawing.current.latePictures;
        _spent = spent;
        _rest.count(cost);
    }

    protected override async Task walk(GameDriver game)
    {
        using (var process = Process.GetCurrentProcess())
            _beforeWatch = (TimeProvider.System.GetLocalNow() - process.StartTime).TotalMilliseconds - _watch.Elapsed.TotalMilliseconds;
        game.world.settings.setInt(RoomStory.SETTING, 0);
        game.world.settings.setInt(TutorialManager.ENABLED_SETTING, 0);
        await play(game);
        isGood = _lobby <= MOST_TO_LOBBY && _rest.isGood && _longestFrame <= LONGEST_FRAME;
    }

    private static void print(string what, double milliseconds) => Console.WriteLine($"{what}: {milliseconds / 1000:f2} s");

    private async Task play(GameDriver game)
    {
        await game.until(static () => SceneSwitcher.current == nameof(Scenes.Lobby), "the lobby");
        var steps = await GameSession.getServiceLocator().awaitServiceAsync<ILoadingStepsTracker>();
        // A new player reads the terms before the lobby appears, and that time is theirs.
        steps.stepChanged += step =>
        {
            _steps.Add($"{step} {now:f0}");
            if (_lobby == 0 && step is (LoadingSteps.ShowUIStarted or LoadingSteps.InitSceneComponents))
                _lobby = now;
        };
        await game.until(() => _lobby > 0, "the end of the loading", 30);
        var reading = now;
        if (game.find<SceneTransitionScreen>().NeedToAcceptTermsAndConditions)
            await game.pressCalmly("Accept");
        reading = now - reading;
        await canPress(game, "Play");
        var wait = now - reading;
        await tell(() =>
        {
            reportStart();
            print("from the start until Play can be pressed" + (reading > 100 ? ", without the terms" : ""), wait);
        });
        if (part is not ("short" or "rest"))
            await walkOn(game);
        await enter("");
        if (part != "short")
            await _rest.walk(game);
    }

    private async Task walkOn(GameDriver game)
    {
        await stay(game, "in the lobby");

        await enter("Play to room");
        await measure("from Play to the room", () => game.tap("Play"), () => isReachable(game, "RoomHud/Play/Body"));
        await stay(game, "in the room");
        await enter("room to level");
        await openLevel(game);
        await measure("from Start to the first move", () => game.tap("StartLevel"), () => canMove(game));
        await stay(game, "in the level");
        await enter("level to room by the exit");
        await game.tap("Gear");
        await canPress(game, "LeaveLevel");
        await game.seconds(1);
        await measure("from the exit of a level to the room", () => game.tap("LeaveLevel"), () => isReachable(game, "RoomHud/Play/Body"));
        await openLevel(game);
        await game.tap("StartLevel");
        await game.until(() => canMove(game), "the field", 60);
        await enter("win to room");
        var level = new StagedPlay(game.find<GameManager>().levelController!);
        await measure("from the winning move to the room, with a click on Continue", async () =>
        {
            level.win(movesLeft: 0);
            await canPress(game, "WinPopup/Everywhere");
            await game.tap("WinPopup/Everywhere");
        }, () => isReachable(game, "RoomHud/Play/Body"));
        await openClubs(game);
        await visitRooms(game);
        await enter("back to lobby");
        GameSession.getServiceLocator().getService<ISceneLoader>().loadScene(Scenes.Lobby);
        await canPress(game, "Play");
        await stay(game, "in the lobby after all rooms");
    }

    private static async Task openLevel(GameDriver game)
    {
        await game.tap("RoomHud/Play/Body");
        await canPress(game, "StartLevel");
    }

    private async Task measure(string what, Func<Task> begin, Func<bool> isOver)
    {
        var from = now;
        await begin();
        await Delay.until(isOver);
        var wait = now - from;
        await tell(() => print(what, wait));
    }

    private async Task stay(GameDriver game, string place)
    {
        _late = 0;
        await game.seconds(2);
        await tell(() =>
        {
            MemoryUse.print(place);
            if (_late > 0)
                Console.WriteLine($"pictures that came late {place}: {_late}, counted in each frame without them");
        });
    }

    /// <summary>Begins another part of the walk, and tells of the frames of the last one. A part without a name is not measured.</summary>
    private async Task enter(string stretch)
    {
        var last = _stretch;
        await tell(() => reportFrames(last));
        _stretch = stretch;
    }

    /// <summary>Prints what is known by now. No player waits for that, so it has a picture of its own that is not measured.</summary>
    private async Task tell(Action print)
    {
        await nextPicture();
        _isTelling = true;
        print();
        await nextPicture();
        _isTelling = false;
    }

    private Task nextPicture()
    {
        var last = _pictures;
        return Delay.until(() => _pictures > last);
    }

    private static Task canPress(GameDriver game, string button) =>
        game.until(() => isReachable(game, button), button + " to take a press", 60);

    private static bool isReachable(GameDriver game, string button) =>
        game.world.find(button.Split('/')[^1]) != null && game.reachable(button) != null;

    private static bool canMove(GameDriver game) =>
        game.world.find<GameManager>()?.levelController is { } level && new StagedPlay(level).isAtRest
        && Pointer.topmost(new Vector2(Screen.width, Screen.height) / 2)?.getInParent<LevelView>() != null;

    private async Task openClubs(GameDriver game)
    {
        GameSession.getServiceLocator().getService<ILevelProgression>().setCurrentLevel(30, 1);
        await game.shown("ClubsButton");
        await game.seconds(3);
        await enter("clubs");
        await game.tap("ClubsButton");
        await game.seconds(3);
        await game.press(Key.Escape);
        await game.seconds(1);
    }

    private async Task visitRooms(GameDriver game)
    {
        var services = GameSession.getServiceLocator();
        foreach (var tour in new[] { "first tour of the rooms", "second tour of the rooms" })
        {
            await enter(tour);
            foreach (var room in services.getService<IConfigProvider>().getConfig<RoomsConfig>().rooms)
            {
                services.getService<IRoomManager>().setCurrentRoomId(room.id);
                services.getService<ISceneLoader>().loadScene(Scenes.RoomScene);
                await game.seconds(4);
            }
            await enter("");
            MemoryUse.print("after the " + tour);
            GC.Collect();
            GC.WaitForPendingFinalizers();
            GC.Collect();
            Console.WriteLine($"live heap after the {tour}: {GC.GetTotalMemory(false) / 1e6:f1} MB");
            await game.seconds(0.5f);
        }
    }

    /// <summary>Players have the program in the machine's own language. Otherwise a start mostly measures the compiler.</summary>
    private static bool isTranslated()
    {
        using var file = new PEReader(File.OpenRead(typeof(GameSession).Assembly.Location));
        return file.PEHeaders.CorHeader!.ManagedNativeHeaderDirectory.Size > 0;
    }

    private void reportStart()
    {
        if (!isTranslated())
            Console.WriteLine("Not the game that players start: it compiles itself while it runs. \"dotnet run\" translates it beforehand.");
        Console.WriteLine($"first picture after {_firstPicture:f0} ms");
        Console.WriteLine($"ShowUIStarted (or the terms) after {_lobby:f0} ms (at most {MOST_TO_LOBBY})");
        Console.WriteLine("steps: " + string.Join(", ", _steps));
    }

    private void reportFrames(string stretch)
    {
        if (_frames.Count == 0)
            return;
        _longestFrame = Math.Max(_longestFrame, _frames.Max(static x => x.cost.work));
        Console.WriteLine($"{stretch}: {_frames.Count} frames, the longest {_frames.Max(static x => x.cost.wall):f0} ms by the wall clock; "
            + $"most work of the main thread (at most {LONGEST_FRAME} ms):");
        foreach (var (at, cost, spent) in _frames.OrderByDescending(static x => x.cost.work).Take(SHOWN_FRAMES))
            Console.WriteLine($"  at {at,6:f0} ms: {cost.work,5:f1} ms ({spent.describe(cost)})");
        _frames.Clear();
    }
}
