using System.Diagnostics;
using System.Globalization;
using Velmora.Engine;
using Velmora.Server;

namespace Velmora.Tools.Reliability;

/// <summary>
/// Kills a playing game at a random moment, its server with it, again and again, and looks after each time whether
/// everything is there that it had said to be saved.
/// </summary>
public sealed class KillRun(ulong seed) : IDisposable
{
    /// <summary>The command with which the program plays until it is killed.</summary>
    public const string CHILD = "play-until-killed";

    private const int LONGEST_LIFE = 400;

    private readonly string _folder = Directory.CreateTempSubdirectory("velmora").FullName;
    private readonly Chance _chance = new(seed);
    private int _saved = 1;

    /// <summary>Kills it some times and returns what went wrong, or null.</summary>
    public string? kill(int times)
    {
        for (var i = 0; i < times; i++)
        {
            playAndKill();
            using var server = startServer(_folder);
            using var game = new SimulatedGame(server, _folder);
            var ended = game.login();
            if (ended != "Auth Completed")
                return $"after kill {i} the login ended with {ended}";
            if (game.player.currentLevel < _saved)
                return $"after kill {i} the player is at level {game.player.currentLevel} and not at {_saved}";
            if (game.player.currencies.coins != game.player.currentLevel * 10)
                return $"after kill {i} the player has {game.player.currencies.coins} coins at level {game.player.currentLevel}";
            if (Directory.GetFiles(_folder, "*.unreadable").FirstOrDefault() is { } unreadable)
                return $"after kill {i} there is {Path.GetFileName(unreadable)}";
        }
        return null;
    }

    /// <summary>Wins level after level and says each time up to where the progress is safe.</summary>
    public static void playUntilKilled(string folder)
    {
        using var server = startServer(folder);
        using var game = new SimulatedGame(server, folder);
        game.login();
        Console.WriteLine("ready");
        while (true)
        {
            game.player.currentLevel++;
            game.player.currencies.coins = game.player.currentLevel * 10;
            if (game.player.currentLevel % 3 == 0)
                game.upload();
            else
                game.progress.saveSoon();
            // A frame waits for the files that are being written.
            game.frames(1);
            Console.WriteLine(game.player.currentLevel);
        }
    }

    public void Dispose() => Directory.Delete(_folder, true);

    private static GameServer startServer(string folder) =>
        new(new ServerOptions { dataFolder = folder, signSalt = SimulatedGame.SALT });

    private void playAndKill()
    {
        var assembly = typeof(KillRun).Assembly.Location;
        using var child = Process.Start(new ProcessStartInfo("dotnet", [assembly, CHILD, _folder]) { RedirectStandardOutput = true })!;
        if (child.StandardOutput.ReadLine() != "ready")
            throw new InvalidOperationException("The game to be killed did not start.");
        // The moment must not depend on anything that the game does.
        Thread.Sleep(_chance.range(0, LONGEST_LIFE));
        child.Kill();
        // The last line may have been cut off.
        var lines = child.StandardOutput.ReadToEnd().Split('\n');
        if (lines.Length > 1)
            _saved = int.Parse(lines[^2], CultureInfo.InvariantCulture);
        child.WaitForExit();
    }
}
