namespace Velmora.Game.Net.Transport;

/// <summary>The version of this build, as the server is told.</summary>
public static class ApplicationVersion
{
    public static string text { get; } = typeof(ApplicationVersion).Assembly.GetName().Version?.ToString(3) ?? "";
}
