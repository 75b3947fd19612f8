namespace Velmora.Game.Events.Framework.Timers;

/// <summary>Knows how long an edition still runs.</summary>
public interface IEventExpiratonDataProvider
{
    /// <summary>In seconds.</summary>
    int cooldown { get; }
}
