namespace Velmora.Game.App.Session;

/// <summary>
/// Passes the ticks of the running game on to services that are no scene objects. Listeners add themselves to a property
/// by combining their own callback with what is there.
/// </summary>
public interface IApplicationActions
{
    Action onStart { get; set; }

    Action onPause { get; set; }

    Action onResume { get; set; }

    /// <summary>Called each frame with the seconds that have passed, also while a slow machine left frames out.</summary>
    Action<float> onUpdate { get; set; }

    /// <summary>Called each fixed step with its length in seconds.</summary>
    event Action<float> onFixedUpdate;
}
