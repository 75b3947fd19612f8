using Velmora.Game.Events.Flows;

namespace Velmora.Game.Events.Stars.Screens;

/// <summary>Lets stars fly onto a board that the player has opened.</summary>
public sealed class StarsEventManualAnimationPlayer(StarsEventContext context)
{
    /// <summary>The board is still springing up, or turning its page.</summary>
    private const float PAUSE = 0.4f;

    private readonly StarsEventFlyingStarAnimation _flyingStarAnimation = new();

    public Task play(int times, int score) => times < 1 ? Task.CompletedTask : context.holdStill(() => fly(times, score));

    private async Task fly(int times, int score)
    {
        context.playerItemContext?.substractScore(times);
        context.waitScoreAnimation(times);
        context.setScrollEnabled(false);
        await context.boardPopup.closedOrAfter(PAUSE);
        await _flyingStarAnimation.play(times, context, context.decreaseScoreAnimation);
        context.playerItemContext?.setScore(score);
        context.waitScoreAnimation(0);
        await context.movePlayerToHisPosition();
        context.setScrollEnabled(true);
    }
}
