/*
 * Hands each loading step first to its listeners, then to the log and last to analytics, together
 * with the current scene.
 */
using Velmora.Game.App.Scenes;

namespace Velmora.Game.Tracking;

/// <inheritdoc cref="ILoadingStepsTracker"/>
public sealed class LoadingStepsTracker(ISceneLoader sceneLoader, ITrackingSystem trackingSystem) : ILoadingStepsTracker
{
    public event Action<LoadingSteps>? stepChanged;

    public void track(LoadingSteps step, string details)
    {
        // Comes first, so listeners hear even of a step whose description is missing and throws
        // below.
        stepChanged?.Invoke(step);
        var description = LoadingStepsDescription.get(step);
        var scene = sceneLoader.currentScene.ToString();
        var more = string.IsNullOrEmpty(details) ? "" : $"; details: {details}";
        Log.info($"<b>[{nameof(LoadingStepsTracker)}] step : {description}{more}; scene: {scene}</b>");
        trackingSystem.Invoke(Tracking.LOAD_STEP_EXECUTED, new TrackingParam(new LoadingStepEventData(description, details, scene)));
    }
}
