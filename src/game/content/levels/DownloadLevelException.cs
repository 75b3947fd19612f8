namespace Velmora.Game.Content.Levels;

/// <summary>The server's answer to the question for a level held none.</summary>
public sealed class DownloadLevelException(string message) : Exception(message);
