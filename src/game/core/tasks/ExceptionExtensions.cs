namespace Velmora.Game.Core.Tasks;

public static class ExceptionExtensions
{
    private const int DISK_FULL_ON_UNIX = 28;
    private const int DISK_FULL_ON_WINDOWS = unchecked((int)0x80070070);

    /// <summary>What can be shown to a player.</summary>
    public static string toHumanReadableText(this Exception e) =>
        e is IOException && (e.Message.Contains("Disk full", StringComparison.Ordinal)
            || e.HResult is DISK_FULL_ON_UNIX or DISK_FULL_ON_WINDOWS)
            ? "Sorry, it looks like your device is out of storage space. Please free up some space and try again."
            : e.Message;
}
