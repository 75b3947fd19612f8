using Velmora.Game.Core.Sound;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework.Screens;

namespace Velmora.Game.Events.Stars.Screens;

/// <summary>Flies up to three stars onto the player's row.</summary>
public sealed class StarsEventFlyingStarAnimation(string destinationItemTrigger = "action")
{
    private const float DELAY_BETWEEN_2_START_APPEAR = 0.05f;
    private const float DELAY_BETWEEN_3_START_APPEAR = 0.1f;

    /// <summary>Ends when all have landed, or the board has been closed under them.</summary>
    public async Task play(int count, StarsEventContext context, Action onLanded)
    {
        count = Math.Min(count, FlyItemsContext.MAX_STARS_COUNT);
        if (count < 1 || context.getTargetItemRectTransform() == null)
            return;
        context.playSendStarTrigger();
        var landed = 0;
        for (var index = 0; index < count; index++)
        {
            context.animateFlyItem(index, new(context.getTargetItemRectTransform, land));
            if (count > 1)
                await Delay.seconds(count == 2 ? DELAY_BETWEEN_2_START_APPEAR : DELAY_BETWEEN_3_START_APPEAR);
        }
        await context.boardPopup.closedOr(() => landed == count);

        void land()
        {
            if (landed++ == 0)
                context.playerItemContext?.starTrigger = count == 1 ? destinationItemTrigger : destinationItemTrigger + count;
            context.playerItemContext?.addScore();
            SoundManager.play(UISoundKeys.SELECT);
            onLanded();
        }
    }
}
