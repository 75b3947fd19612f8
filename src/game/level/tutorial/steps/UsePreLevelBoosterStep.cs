using Velmora.Game.Match3.Boosters;

namespace Velmora.Game.Level.Tutorial.Steps;

/// <summary>The player chooses a booster for the level that he is about to start. He is given one if he has none.</summary>
public sealed class UsePreLevelBoosterStep(
    PreGameBoosterTypes boosteTypeToUse, PlayerPreGameBoosters boosters, Action showPopup, Action hidePopup) : BaseTutorialStep
{
    public override void start()
    {
        showPopup();
        if (boosters.getOverallCountByType((int)boosteTypeToUse) == 0)
            boosters.addBoostersByType((int)boosteTypeToUse, 1, true);
        boosters.onChangedBoosterState += onChangeBoosterState;
    }

    public void onUseBooster() => stepCompleted();

    public void onChangeBoosterState(PreGameBoosterTypes boosterType, bool enabled)
    {
        if (enabled && boosterType == boosteTypeToUse)
            stepCompleted();
    }

    public override void stepCompleted()
    {
        destroy();
        hidePopup();
        complete();
    }

    public override void destroy() => boosters.onChangedBoosterState -= onChangeBoosterState;
}
