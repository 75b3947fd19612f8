/*
 * Holds the state of one countdown, which the manager lowers; set and rewind change only the
 * numbers and leave the listeners attached.
 */
namespace Velmora.Game.Core.Timers;

public sealed partial class TimerManager
{
    /// <inheritdoc cref="ITimer"/>
    public class Timer : ITimer
    {
        private double _initialValue;

        public double value { get; set; }

        /// <summary>
        /// Empty at first, so that it can be called before a listener is added.
        /// </summary>
        public Action onExpire { get; set; } = () => { };

        public Action<int> onTick { get; set; } = _ => { };

        public void set(double seconds)
        {
            value = seconds;
            _initialValue = seconds;
        }

        public bool isExpired() => value <= 0;

        public void rewind() => value = _initialValue;
    }
}
