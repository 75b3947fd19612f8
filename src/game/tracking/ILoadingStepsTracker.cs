namespace Velmora.Game.Tracking;

/// <summary>Hears of every loading step and passes it on.</summary>
public interface ILoadingStepsTracker
{
    event Action<LoadingSteps> stepChanged;

    /// <param name="step">What has been reached or has gone wrong.</param>
    /// <param name="details">More about it; may be empty.</param>
    void track(LoadingSteps step, string details);
}
