namespace Velmora.Game.Core.Time;

/// <summary>
/// The time by which the player has what is given for a time. A server tells it: so all devices of a player agree, whatever
/// their clocks say. Only where the server has no other clock than the device is it the device's.
/// </summary>
public static class PlayerTime
{
    private static readonly Shared<bool> _isDevices = new();
    private static readonly Shared<Func<int>?> _server = new();

    /// <summary>Set where the server is inside the game.</summary>
    public static bool isDevices
    {
        get => _isDevices.value;
        set => _isDevices.value = value;
    }

    /// <summary>False until the server has first answered. Nothing may end or last longer before that.</summary>
    public static bool isKnown => isDevices || _server.value != null;

    /// <summary>In whole Unix seconds.</summary>
    public static int now => !isDevices && _server.value is { } server ? server() : TimeUtils.getUnixTimestamp();

    /// <summary>Takes the server's clock for it from now on.</summary>
    public static void followServer(Func<int> now) => _server.value = now;

    /// <summary>
    /// The seconds to a stored moment; below 0 when it is past, or is 0 for "none". Stored moments have 32 bits and turn
    /// negative in January 2038: their difference stays right, a comparison of two does not.
    /// </summary>
    public static int getSecondsUntil(int timestamp) => timestamp == 0 ? -1 : unchecked(timestamp - now);
}
