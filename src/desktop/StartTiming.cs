using System.Diagnostics;
using Velmora.Game.App.Scenes;
using Velmora.Game.App.Session;
using Velmora.Game.Core.Registry;
using Velmora.Game.Tracking;

namespace Velmora.Desktop;

/// <summary>
/// Walks the game in its window from the start into a level, and prints how long that took and which frames were the longest.
/// </summary>
internal sealed class StartTiming
{
    private const double MOST_TO_LOBBY = 2500, LONGEST_FRAME = 50;
    private const int SHOWN_FRAMES = 4;

    private readonly Stopwatch _watch = Stopwatch.StartNew();
    private readonly double _beforeWatch;
    private readonly List<(string stretch, double at, FrameCost cost)> _frames = new(4096);
    private string _stretch = "start to lobby";
    private double _firstPicture;
    private double _lobby;

    public StartTiming()
    {
        using var process = Process.GetCurrentProcess();
        _beforeWatch = (TimeProvider.System.GetLocalNow() - process.StartTime).TotalMilliseconds - _watch.Elapsed.TotalMilliseconds;
    }

    /// <summary>Whether the walk has ended and the start has kept its limits.</summary>
    public bool isGood { get; private set; }

    private double now => _beforeWatch + _watch.Elapsed.TotalMilliseconds;

    public void count(FrameCost cost)
    {
        if (_firstPicture == 0)
            _firstPicture = now;
        else
            _frames.Add((_stretch, now, cost));
    }

    public async Task walk(World world)
    {
        try
        {
            world.settings.setInt(Game.Rooms.Scene.RoomStory.SETTING, 0);
            await play(GameDriver.beside(world));
            report();
        }
        finally
        {
            world.quit();
        }
    }

    private async Task play(GameDriver game)
    {
        await game.until(static () => SceneSwitcher.current == nameof(Scenes.Lobby), "the lobby");
        var steps = await GameSession.getServiceLocator().awaitServiceAsync<ILoadingStepsTracker>();
        // A new player reads the terms before the lobby appears, and that time is theirs.
        steps.stepChanged += step =>
        {
            if (_lobby == 0 && step is (LoadingSteps.ShowUIStarted or LoadingSteps.InitSceneComponents))
                _lobby = now;
        };
        await game.until(() => _lobby > 0, "the end of the loading", 30);
        if (game.find<SceneTransitionScreen>().NeedToAcceptTermsAndConditions)
            await game.pressCalmly("Accept");
        await game.gone("SceneTransitionScreen");
        await game.seconds(1);
        await game.pressCalmly("Play");
        _stretch = "Play to room";
        await game.passCurtains();
        // A player who has come far is told the news first.
        while (game.reachable("RoomHud/Play/Body") == null)
        {
            await game.press(Key.Escape);
            await game.seconds(1);
        }
        await game.pressCalmly("RoomHud/Play/Body");
        _stretch = "room to level";
        await game.pressCalmly("StartLevel");
        await game.passCurtains();
        await game.seconds(2);
    }

    private void report()
    {
        Console.WriteLine($"first picture after {_firstPicture:f0} ms");
        Console.WriteLine($"ShowUIStarted (or the terms) after {_lobby:f0} ms (at most {MOST_TO_LOBBY})");
        foreach (var stretch in _frames.GroupBy(static x => x.stretch))
        {
            Console.WriteLine($"{stretch.Key}: {stretch.Count()} frames, the longest {stretch.Max(static x => x.cost.wall):f0} ms by the wall clock; most work of the main thread (at most {LONGEST_FRAME} ms):");
            foreach (var (_, at, cost) in stretch.OrderByDescending(static x => x.cost.work).Take(SHOWN_FRAMES))
                Console.WriteLine($"  at {at,6:f0} ms: {cost.work,5:f1} ms, {cost.drawing,5:f1} of them drawing; wall {cost.wall,5:f1} ms");
        }
        isGood = _lobby <= MOST_TO_LOBBY && _frames.TrueForAll(static x => x.cost.work <= LONGEST_FRAME);
    }
}
