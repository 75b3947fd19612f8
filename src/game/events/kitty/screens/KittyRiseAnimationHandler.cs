/*
 * Turns the saved history into steps and plays them in the climb's popup. playHistory prepares the
 * steps and play opens the popup, runs them through playAll and playOne, and then sets the cat and
 * the balloons to the present state. The popup can go away at any step, so it is checked before
 * each one and again before the final touches.
 */
using Velmora.Game.Account.Progress;
using Velmora.Game.App.Session;
using static Velmora.Game.Events.Kitty.Screens.KittyRiseAnimationActionData.ActionType;

namespace Velmora.Game.Events.Kitty.Screens;

/// <summary>Opens the popup and plays back in it, step by step, what has happened since the player last looked.</summary>
public sealed class KittyRiseAnimationHandler
{
    /// <summary>Plays back the saved history, which then keeps only its last state.</summary>
    public Task playHistory(KittyRiseSaveData save, KittyRiseData data)
    {
        var actions = save.history.asAnimationActionData().excludeCasesWhenAllLivesRestoredOnPlatform(data.platforms.isPlatformReached)
            .stopAtBowls(data.getPlatformsLevels());
        // play copies the steps into a list before its first await, so the history can be cleared
        // on the next line while the play-back is still running.
        var playing = play(data.getPlatformsLevels(), actions, data);
        save.clear();
        return playing;
    }

    /// <summary>Ends with the last step, or when the popup is gone. The popup stays open.</summary>
    public async Task play(IEnumerable<int> platformsLevels, IEnumerable<KittyRiseAnimationActionData> kittyRiseAnimationData,
        KittyRiseData kittyRiseData)
    {
        var actions = kittyRiseAnimationData.ToList();
        var context = GameSession.getModel().getContext<KittyRiseEventContext>(KittyRiseEventContext.NAME)!;
        // The context chooses the face; without a popup nothing is played and the task simply
        // ends.
        if ((kittyRiseData.isExpired() ? context.showKittyRiseExpirePopup() : context.showKittyRiseDefaultPopup()) is not { } popup)
            return;
        popup.setRewards(kittyRiseData.rewards);
        popup.setPlatforms(platformsLevels);
        if (actions.Count > 0)
            await playAll(popup, actions);
        // The player may have left during the play-back, and then there is nothing to bring up to
        // date.
        if (!popup.isActiveAndEnabled)
            return;
        // A level whose reply was never saved is missing in the history.
        if (actions is not [.., var last] || last.toLevel != kittyRiseData.totalProgression)
            popup.showAt(kittyRiseData.totalProgression);
        popup.setMovementBlocked(false);
        // Not awaited, so the task may end before the balloons have settled.
        popup.setBalloonsCount(kittyRiseData.lives).forget();
    }

    private static async Task playAll(KittyRisePopup popup, List<KittyRiseAnimationActionData> actions)
    {
        popup.setMovementBlocked(true);
        popup.hideCloseButton();
        // The check is made before each step: a step that is running is not cut off, but no
        // further one starts in a popup that is gone.
        foreach (var action in actions.TakeWhile(_ => popup.isActiveAndEnabled))
            await playOne(popup, action);
        popup.showCloseButton();
    }

    private static async Task playOne(KittyRisePopup popup, KittyRiseAnimationActionData action)
    {
        // IDLE has no case and is passed over.
        switch (action.actionType)
        {
            case LIFE_LOST:
                popup.showAt(action.toLevel);
                // Starts from the balloons before the run: with livesLost 2 and lives 1 it shows
                // 3, or MAX_LIVES if that is less, and then plays the loss.
                await popup.setBalloonsCount(Math.Min(action.livesLost + action.lives, KittyRiseData.MAX_LIVES));
                await popup.playLoseBalloonAnimationAsync(KittyRiseData.MAX_LIVES - action.lives);
                break;
            case FALL_TO_PLATFORM:
                startBar(popup, action);
                await popup.loseMoveToAsync(action.toLevel);
                break;
            case LIVES_RESTORED:
                await popup.startCatBalloonAppearAnimAsync();
                break;
            case PLATFORM_REACHED:
                startBar(popup, action);
                // The lives of this step are those from before the platform; a refill follows as
                // its own LIVES_RESTORED.
                await popup.setBalloonsCount(action.lives);
                await popup.moveToPlatformAsync(action.toLevel);
                await popup.startEatBowlAnimationAsync();
                break;
            case RISE:
                startBar(popup, action);
                await popup.setBalloonsCount(action.lives);
                await popup.moveToAsync(action.toLevel);
                break;
        }
    }

    private static void startBar(KittyRisePopup popup, KittyRiseAnimationActionData action)
    {
        popup.initialize(action.fromLevel, action.toLevel);
        popup.setProgressBar(action.fromLevel);
        // Left to run by itself, so that the bar fills while the caller moves the cat.
        popup.startProgressBarAnimationAsync(action.fromLevel, action.toLevel).forget();
    }
}
