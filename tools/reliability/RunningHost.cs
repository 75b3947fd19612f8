using System.Diagnostics;

namespace Velmora.Tools.Reliability;

/// <summary>The program that players join, in a process of its own: so it has nothing from the trial, and says what it costs.</summary>
public sealed class RunningHost : IAsyncDisposable
{
    private readonly Process _process;

    private RunningHost(Process process, string address)
    {
        (_process, this.address) = (process, address);
        // It would go on when the trial is broken off.
        AppDomain.CurrentDomain.ProcessExit += (_, _) => process.Kill();
    }

    /// <summary>Where it listens.</summary>
    public string address { get; }

    /// <summary>What the processors have done for it.</summary>
    public TimeSpan work
    {
        get
        {
            _process.Refresh();
            return _process.TotalProcessorTime;
        }
    }

    /// <summary>The most bytes that it has had in the machine's memory.</summary>
    public long memory
    {
        get
        {
            _process.Refresh();
            return _process.PeakWorkingSet64;
        }
    }

    public static async Task<RunningHost> start(string folder)
    {
        var begin = new ProcessStartInfo(DotNet.path, [Path.Combine(AppContext.BaseDirectory, "Velmora.Host.dll"), folder, "http://127.0.0.1:0"])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            Environment = { ["VELMORA_SIGN_SALT"] = Player.SALT, ["VELMORA_LOGINS"] = $$"""{"tester": "{{Guid.NewGuid()}}"}""" },
        };
        var process = Process.Start(begin)!;
        while (await process.StandardOutput.ReadLineAsync() is { } line)
            if (line.Split(' ').FirstOrDefault(static word => word.StartsWith("http://")) is { } address)
                return new RunningHost(process, address);
        throw new InvalidOperationException("The host has ended before it was ready.");
    }

    public async ValueTask DisposeAsync()
    {
        await _process.StandardInput.WriteLineAsync();
        await _process.WaitForExitAsync();
    }
}
