using Velmora.Game.Account.Progress;
using Velmora.Game.Level.Boosters;
using Velmora.Game.Match3.Boosters;

namespace Velmora.Game.Level.Tutorial.Steps;

/// <summary>The player picks up a booster. He is given one if he has none.</summary>
public sealed class InGameBoosterSelectTutorialStep(
    TutorialStepDependencyInjector level, InGameBoosterTypes type, IPlayerPersistenceManager playerPersistenceManager) : BaseTutorialStep
{
    public InGameBoosterTypes type { get; } = type;

    public override bool isPossible => level.canTeach(type);

    public override void start()
    {
        var boosters = playerPersistenceManager.player.inGameBoosters;
        if (boosters.getOverallCountByType((int)type) == 0)
            boosters.addBoostersByType((int)type, 1, true);
        // A move meanwhile could end the level under the lesson.
        level.gamefieldLocker.lockAllCells();
        level.tutorialBoosterHighligher?.highlightBooster(type);
        InGameBoosterButton.inGameBoosterChangeState += onSelectInGameBooster;
    }

    public void onSelectInGameBooster(InGameBoosterTypes selectedType, bool state)
    {
        if (state && selectedType == type)
            onSelectBooster(true);
    }

    public void onSelectBooster(bool state)
    {
        if (state)
            stepCompleted();
    }

    public override void stepCompleted()
    {
        level.tutorialUIHighligher?.hideAll();
        level.tutorialBoosterHighligher?.hideAll();
        destroy();
        complete();
    }

    public override void destroy() => InGameBoosterButton.inGameBoosterChangeState -= onSelectInGameBooster;
}
