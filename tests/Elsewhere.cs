using System.Runtime.CompilerServices;

namespace Velmora.Tests;

/// <summary>
/// Puts every run on an island far east of Greenwich, whose clocks change by half an hour, and the programs that tests start on a
/// Turkish system, where "I" and "i" are two letters. So what depends on either is red on any machine.
/// </summary>
internal static class Elsewhere
{
    [ModuleInitializer]
    internal static void go()
    {
        Environment.SetEnvironmentVariable("TZ", "Australia/Lord_Howe");
        TimeZoneInfo.ClearCachedData();
        Environment.SetEnvironmentVariable("LC_ALL", "tr_TR.UTF-8");
        // What a failed test shows of such a program stays readable.
        Environment.SetEnvironmentVariable("DOTNET_CLI_UI_LANGUAGE", "en");
    }
}
