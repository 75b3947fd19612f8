using System.Runtime.InteropServices;

namespace Velmora.Tools.Reliability;

/// <summary>The .NET that runs this program. The one that "dotnet" finds may be another, and there may be none.</summary>
public static class DotNet
{
    public static string path { get; } = Path.GetFullPath(
        Path.Combine(RuntimeEnvironment.GetRuntimeDirectory(), "../../..", OperatingSystem.IsWindows() ? "dotnet.exe" : "dotnet"));
}
