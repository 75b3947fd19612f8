namespace Velmora.Game.Core.Timers;

/// <summary>One countdown.</summary>
public interface ITimer
{
    /// <summary>The seconds left; below 0 after the end.</summary>
    double value { get; set; }

    /// <summary>Called once at the end. Listeners add their own callback to what is there.</summary>
    Action onExpire { get; set; }

    /// <summary>Called with the whole seconds left each time they drop.</summary>
    Action<int> onTick { get; set; }

    /// <summary>Sets both the seconds left and those to which <see cref="rewind"/> returns.</summary>
    void set(double seconds);

    bool isExpired();

    void rewind();
}
