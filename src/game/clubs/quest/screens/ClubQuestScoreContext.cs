using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Clubs.Quest.Screens;

/// <summary>Lets the score on the quest's page jump, and then go up.</summary>
public sealed class ClubQuestScoreContext : DataContext
{
    public const string NAME = "questScore";

    private const string ACTION_SCORE_ANIMATION_TRIGGER = "Action";
    private const float BEFORE_ANIMATION_START_DELAY = 1.45f;
    private const float ADD_SCORE_DELAY = 0.4f;

    public void playActionAnimation(Component runner, Action? addScore) => runner.run(play(addScore));

    private IEnumerator<Wait> play(Action? addScore)
    {
        yield return Wait.seconds(BEFORE_ANIMATION_START_DELAY);
        (this["scoreResetTrigger"], this["scoreSetTrigger"]) = (ACTION_SCORE_ANIMATION_TRIGGER, ACTION_SCORE_ANIMATION_TRIGGER);
        yield return Wait.seconds(ADD_SCORE_DELAY);
        addScore?.Invoke();
    }
}
