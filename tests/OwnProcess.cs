using System.Diagnostics;
using Velmora.Tools.Reliability;
using Xunit;

namespace Velmora.Tests;

/// <summary>For a test that weighs the whole heap, on which earlier tests leave pools that come and go, or that has a window beside other tests.</summary>
internal static class OwnProcess
{
    private const string MARK = "VELMORA_OWN_PROCESS";

    /// <summary>Runs the calling test once more in a fresh process, where <paramref name="test"/> is then called.</summary>
    internal static void run(Action test)
    {
        if (Environment.GetEnvironmentVariable(MARK) != null)
        {
            test();
            return;
        }
        var name = $"{TestContext.Current.TestClass!.TestClassName}.{TestContext.Current.TestMethod!.MethodName}";
        var start = new ProcessStartInfo(DotNet.path, [typeof(OwnProcess).Assembly.Location, "-noColor", "-method", name])
        {
            RedirectStandardOutput = true,
            Environment = { [MARK] = "1" },
        };
        using var process = Process.Start(start)!;
        var output = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        Assert.True(process.ExitCode == 0 && output.Contains("Total: 1,"), output);
    }
}
