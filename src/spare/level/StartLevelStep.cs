using Velmora.Game.Level.Tutorial.Steps;

namespace Velmora.Spare.Level;

/// <summary>The player starts a level. No lesson has it today.</summary>
public sealed class StartLevelStep(Action showPopup, Action hidePopup) : BaseTutorialStep
{
    public override void start() => showPopup();

    public void onLevelStarted() => stepCompleted();

    public override void stepCompleted()
    {
        hidePopup();
        complete();
    }
}
