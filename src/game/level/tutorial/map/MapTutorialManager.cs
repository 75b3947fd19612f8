using Velmora.Game.Level.Tutorial.Steps;

namespace Velmora.Game.Level.Tutorial.Map;

/// <summary>Runs the steps before a level one after the other, and remembers which are done.</summary>
public sealed class MapTutorialManager : Component, IMapTutorialManager
{
    private readonly Dictionary<int, List<ITutorialStep>> _tutorialStepsConfig = [];
    private readonly HashSet<(int level, int step)> _completedSteps = [];
    private (int level, int step) _current;
    private ITutorialStep? _runningStep;

    public void registerStepsForLevel(int level, List<ITutorialStep> mapTutorialSteps) => _tutorialStepsConfig[level] = mapTutorialSteps;

    public void runStepsForLevel(int level) => runStepForLevel(level, 0);

    public void runStepForLevel(int level, int step)
    {
        stop();
        if (!isTutorialForLevelExist(level))
            return;
        _current = (level, step);
        _runningStep = _tutorialStepsConfig[level][step];
        _runningStep.assignOnComplete(onStepCompleted);
        _runningStep.start();
    }

    /// <summary>Breaks off the running step, which doesn't count as done.</summary>
    public void stop()
    {
        var step = _runningStep;
        _runningStep = null;
        step?.unsignOnComplete(onStepCompleted);
        step?.stepCompleted();
    }

    public void setStepAsCompleted(int level, int step) => _completedSteps.Add((level, step));

    public bool isTutorialForLevelExist(int level) => _tutorialStepsConfig.ContainsKey(level);

    public bool isStepForLevelCompleted(int level, int step) => _completedSteps.Contains((level, step));

    public bool isLastStep(int level, int step) => _tutorialStepsConfig.GetValueOrDefault(level)?.Count == step + 1;

    public bool isTutorialForLevelCompleted(int level) =>
        _tutorialStepsConfig.TryGetValue(level, out var steps)
        && Enumerable.Range(0, steps.Count).All(step => isStepForLevelCompleted(level, step));

    protected override void onDestroyed() => _runningStep?.destroy();

    private void onStepCompleted()
    {
        _runningStep = null;
        setStepAsCompleted(_current.level, _current.step);
        if (!isLastStep(_current.level, _current.step))
            runStepForLevel(_current.level, _current.step + 1);
    }
}
