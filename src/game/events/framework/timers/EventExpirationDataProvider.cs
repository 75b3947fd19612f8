namespace Velmora.Game.Events.Framework.Timers;

/// <inheritdoc cref="IEventExpiratonDataProvider"/>
public sealed record EventExpirationDataProvider(int cooldown) : IEventExpiratonDataProvider
{
    /// <summary>The seconds of a reply, which has more room for them than a countdown.</summary>
    public static int clamp(long seconds) => (int)Math.Clamp(seconds, int.MinValue, int.MaxValue);
}
