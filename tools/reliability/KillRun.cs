using System.Diagnostics;
using Velmora.Engine;
using Velmora.Game.Account.Progress;

namespace Velmora.Tools.Reliability;

/// <summary>
/// Kills a playing game at a random moment, its server with it, again and again, and looks after each time whether the whole
/// progress is the one that it had said to be saved, or the one that it was saving.
/// </summary>
public sealed class KillRun(ulong seed) : IDisposable
{
    /// <summary>The command with which the program plays until it is killed.</summary>
    public const string CHILD = "play-until-killed";

    private const int LONGEST_LIFE = 400;
    private const string SAFE = "safe ";
    private const string NEXT = "next ";

    private readonly string _folder = Directory.CreateTempSubdirectory("velmora").FullName;
    private readonly Chance _chance = new(seed);

    /// <summary>Kills it some times and returns what went wrong, or null.</summary>
    public string? kill(int times)
    {
        for (var i = 0; i < times; i++)
        {
            var allowed = playAndKill();
            using var game = new RealGame(_folder);
            if (!allowed.Contains(game.progress))
                return $"after kill {i} {RealGame.tellApart(game.progress, allowed[^1])}";
            if (game.progressOnServer != game.progress)
                return $"after kill {i}, on the server, {RealGame.tellApart(game.progressOnServer, game.progress)}";
            if (Directory.GetFiles(_folder, "*.unreadable").FirstOrDefault() is { } unreadable)
                return $"after kill {i} there is {Path.GetFileName(unreadable)}";
        }
        return null;
    }

    /// <summary>Wins level after level, and says each time what it is about to save and what is safe.</summary>
    public static void playUntilKilled(string folder)
    {
        using var game = new RealGame(folder);
        while (true)
        {
            game.win();
            Console.WriteLine(NEXT + game.progress);
            if (game.player.currentLevel % 3 == 0)
                game.upload();
            else
                game.get<IPlayerPersistenceManager>().saveSoon();
            game.frame();
            Console.WriteLine(SAFE + game.progress);
        }
    }

    public void Dispose() => Directory.Delete(_folder, true);

    /// <summary>The progress that was safe when it died, and the one that may have become so.</summary>
    private List<string> playAndKill()
    {
        var assembly = typeof(KillRun).Assembly.Location;
        using var child = Process.Start(new ProcessStartInfo(DotNet.path, [assembly, CHILD, _folder])
        {
            RedirectStandardOutput = true,
            // Who is killed leaves its passing files behind.
            Environment = { ["TMPDIR"] = Directory.CreateDirectory(Path.Combine(_folder, "passing")).FullName },
        })!;
        var first = child.StandardOutput.ReadLine();
        while (first?.StartsWith(SAFE) == false)
            first = child.StandardOutput.ReadLine();
        if (first == null)
            throw new InvalidOperationException("The game to be killed did not start.");
        // Read meanwhile, or it would stand still at a full pipe. The moment must not depend on anything that the game does.
        var rest = child.StandardOutput.ReadToEndAsync();
        Thread.Sleep(_chance.range(0, LONGEST_LIFE));
        child.Kill();
        child.WaitForExit();
        // The last line may have been cut off.
        List<string> lines = [first, .. rest.Result.Split('\n')[..^1]];
        return [.. lines.Skip(lines.FindLastIndex(static line => line.StartsWith(SAFE)))
            .Select(static line => line[SAFE.Length..].TrimEnd())];
    }
}
