using System.Reflection;

namespace Velmora.Game.Net.Transport;

/// <summary>The version of this build, as the server is told.</summary>
public static class ApplicationVersion
{
    public static string text { get; } = typeof(ApplicationVersion).Assembly.GetName().Version?.ToString(3) ?? "";

    /// <summary>The revision of the sources that it was built from, in 40 hexadecimal digits; zeros where the build knew none.</summary>
    public static string commit { get; } =
        typeof(ApplicationVersion).Assembly.GetCustomAttribute<AssemblyInformationalVersionAttribute>()?.InformationalVersion.Split(
            '+') is [_, { Length: 40 } revision]
            ? revision
            : new string('0', 40);
}
