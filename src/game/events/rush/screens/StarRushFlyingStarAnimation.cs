/*
 * Steps through the flight of won stars as a routine: it launches them one after another, waits
 * for every landing, then reports the end. Callers pass functions for the contexts, which are
 * looked up when needed.
 */
using Velmora.Game.Events.Framework.Screens;

namespace Velmora.Game.Events.Rush.Screens;

/// <summary>Flies up to three stars onto the player's row.</summary>
public sealed class StarRushFlyingStarAnimation(string destinationItemTrigger = "action")
{
    private const float DELAY_BETWEEN_2_START_APPEAR = 0.05f;
    private const float DELAY_BETWEEN_3_START_APPEAR = 0.1f;

    public IEnumerator<Wait> play(
        int count, Func<StarRushPopupContext> getStarRushPopupContext, Func<StarRushFlyItemsContext> getItemsContext,
        Func<StarRushLeaderboardContext> getLeaderboardContext, Action onAnimationComplete, Action onAllAnimationsCompleted)
    {
        // Stars above the cap do not fly, so the caller must bring the score to its full value at
        // the end.
        count = Math.Min(count, FlyItemsContext.MAX_STARS_COUNT);
        var landed = 0;
        for (var index = 0; index < count; index++)
        {
            getItemsContext().animate(index, new(() => getLeaderboardContext().getPlayerStarIconTransform(), onLanded));
            if (count > 1)
                yield return Wait.seconds(count == 2 ? DELAY_BETWEEN_2_START_APPEAR : DELAY_BETWEEN_3_START_APPEAR);
        }
        // With a count of 0 nothing is launched or awaited, and the end is reported at once.
        while (landed < count)
            yield return Wait.frame;
        onAllAnimationsCompleted();

        void onLanded()
        {
            // Only the first landing sets the trigger: "action" for one star, "action2" for two.
            if (landed++ == 0)
                getStarRushPopupContext().targetItemTrigger = count == 1 ? destinationItemTrigger : destinationItemTrigger + count;
            onAnimationComplete();
        }
    }
}
