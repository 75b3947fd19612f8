using Velmora.Game.Startup;
using static Velmora.Game.Core.Constants.ApplicationConstants;

namespace Velmora.Desktop;

/// <summary>The game as players have it: in a window, with a rehearsal ahead of them.</summary>
public static class WindowedGame
{
    /// <summary>Plays until the window is closed. Answers whether the game could start.</summary>
    /// <param name="dataFolder">For saves and settings; null for the player's own.</param>
    /// <param name="scene">One to be shown without the game around it.</param>
    /// <param name="observer">Who watches the game, if anybody does.</param>
    public static bool play(string? dataFolder = null, string? scene = null, IGameObserver? observer = null)
    {
        GameWindow.getReady();
        var rehearsal = new Rehearsal();
        if (scene == null)
            rehearsal.readAhead();

        var options = new WindowOptions
        {
            title = PRODUCT_NAME,
            width = 1600,
            height = 900,
            icon = "Textures/UI/app_icon",
            meanwhile = DesktopGame.getReady,
            onFrameCost = observer == null ? null : observer.onPicture,
#if DEBUG
            showsFaults = true,
#endif
        };
        var folder = dataFolder ?? Path.Combine(
            Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Velmora");
        var world = new WorldOptions
        {
            dataFolder = folder,
            cacheFolder = Path.Combine(folder, "cache"),
            seed = (ulong)Environment.TickCount64,
        };
        using var claim = scene == null ? FolderClaim.take(folder, TimeSpan.FromSeconds(3)) : null;
        if (claim is { isRefused: true })
        {
            var running = EarlyWords.choose(folder, "Velmora is already running.", "Velmora уже запущена.");
            Log.error(running);
            GameWindow.alert(PRODUCT_NAME, running);
            return false;
        }
        if (scene == null && (GameWindow.findFault() ?? SaveFolder.findFault(folder)) is { } fault)
        {
            Log.error(fault);
            sayWhy(fault);
            return false;
        }
        string? obstacle = null;
        if (scene == null)
            rehearsal.start(Path.Combine(world.cacheFolder, "rehearsal"));
        var isGood = GameWindow.run(options, world, start);
        // Only now: a box holds up everything else, also the system that wants to end the game.
        if (obstacle != null)
            sayWhy(obstacle);
        return isGood && obstacle == null;

        void start(World world)
        {
            if (scene != null)
                DesktopGame.show(world, scene);
            else
                FirstPicture.show(world, () => rehearsal.hasConfigurations, world =>
                {
                    DesktopGame.start(world);
                    PatientLine.plug(() => rehearsal.isLoaded);
                }, reason => obstacle = reason);
            observer?.onStart(world);
        }

        void sayWhy(string reason) =>
            GameWindow.alert(PRODUCT_NAME, EarlyWords.choose(folder,
                "The game cannot start. Your progress has not been touched.", "Игра не может запуститься. Ваш прогресс не тронут.") + "\n\n" + reason);
    }
}
