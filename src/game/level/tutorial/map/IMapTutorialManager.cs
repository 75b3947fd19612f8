using Velmora.Game.Level.Tutorial.Steps;

namespace Velmora.Game.Level.Tutorial.Map;

/// <summary>Runs the steps of the lessons that come before a level.</summary>
public interface IMapTutorialManager
{
    /// <summary>Gives a level its steps, in place of those that it had.</summary>
    void registerStepsForLevel(int level, List<ITutorialStep> mapTutorialSteps);

    void runStepsForLevel(int level);

    bool isTutorialForLevelCompleted(int level);
}
