namespace Velmora.Game.Events.Framework.Testers;

/// <summary>The marks in the history of a screen.</summary>
public static class LogItem
{
    public const string MILESTONE = "M";
    public const string WIN = "W";
    public const string LOSE = "L";
}
