/*
 * Holds the conversions between the server's reply, the state, the history and the animation
 * steps, along with the sums that place platforms on the climb. A platform stores only its levels
 * from the one below, so its height is the running sum up to it, which makes the order of the
 * platforms matter. The methods that return steps are iterators: they work while the result is
 * enumerated, and start afresh on each enumeration.
 */
using Velmora.Game.Account.Progress;
using Velmora.Game.Events.Framework.Moments;
using Velmora.Game.Events.Kitty.Screens;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Events.Kitty;

/// <summary>Turns replies into states, states into history, and history into the steps of a play-back.</summary>
public static class KittyRiseExtentions
{
    public static KittyRiseData asKittyRiseData(this GetKittyRiseCommand.Response response, GetKittyRiseCommand.ActionType actionType)
    {
        if (response.status_code != ClientServerAPICodes.StatusCode.SUCCESS)
            return KittyRiseData.Empty;
        // An unsuccessful status quietly gives Empty, but success without data throws; the
        // requester logs that and then falls back to Empty as well.
        var data = response.data ?? throw new ServerResponseException("The kitty rise came without data");
        // The platforms are copied into an ordered dictionary because heights are summed in its
        // order.
        return new KittyRiseData
        {
            id = data.id,
            available = true,
            cooldown = data.cooldown,
            progression = data.progression,
            lives = data.lives,
            previousLives = data.previousLives,
            platform = data.platform,
            totalProgression = data.totalProgression,
            previousTotalProgression = data.previousTotalProgression,
            rewardToApply = data.rewardToApply,
            configVersion = data.version,
            rewards = [.. data.getRewards()],
            platforms = new OrderedDictionary<string, GetKittyRiseCommand.Response.Platform>(data.platforms),
            actionType = actionType,
            completed = data.completed,
        };
    }

    public static GetKittyRiseCommand.ActionType asKittyRiseEventType(this EventsDataUpdater.RequestType request) => request switch
    {
        EventsDataUpdater.RequestType.WIN => GetKittyRiseCommand.ActionType.Win,
        EventsDataUpdater.RequestType.LOSE => GetKittyRiseCommand.ActionType.Lose,
        _ => GetKittyRiseCommand.ActionType.Status,
    };

    /// <summary>
    /// levelsOnPlatform is the stretch that leads up to the reached platform, or 0 if its number
    /// has no entry.
    /// </summary>
    public static KittyRiseHistoryData asHistoryData(this KittyRiseData kittyRiseData) => new()
    {
        totalProgression = kittyRiseData.totalProgression,
        lives = kittyRiseData.lives,
        previousLives = kittyRiseData.previousLives,
        platform = kittyRiseData.platform,
        actionType = kittyRiseData.actionType,
        levelsOnPlatform = kittyRiseData.getLevelsOnPlatform(kittyRiseData.platform),
    };

    public static IEnumerable<KittyRiseAnimationActionData> asAnimationActionData(this IEnumerable<KittyRiseHistoryData> history)
    {
        foreach (var action in KittyRiseHistoryCondenser.condense(history))
            yield return action;
    }

    /// <summary>A cat that loses all lives where she can't fall is as she was: neither the loss nor the refill after it is shown.</summary>
    public static IEnumerable<KittyRiseAnimationActionData> excludeCasesWhenAllLivesRestoredOnPlatform(
        this IEnumerable<KittyRiseAnimationActionData> actions, Func<int, bool> isPlatform)
    {
        // Set after a dropped loss, so that the step behind it is dropped too, whatever its type.
        var skipNextElement = false;
        foreach (var action in actions)
        {
            // Only a step that takes all 3 lives at once counts, and only at level 0 or on a
            // platform. A loss of 3 at level 4 between platforms is kept, and so is the step after
            // it.
            var isVoid = action is { actionType: KittyRiseAnimationActionData.ActionType.LIFE_LOST, livesLost: KittyRiseData.MAX_LIVES }
                && (action.toLevel == 0 || isPlatform(action.toLevel));
            if (!isVoid && !skipNextElement)
                yield return action;
            skipNextElement = isVoid;
        }
    }

    /// <summary>
    /// A level that was won on another device can be missing in the history. The cat eats where the bowl is all the same, and flies on.
    /// </summary>
    public static IEnumerable<KittyRiseAnimationActionData> stopAtBowls(
        this IEnumerable<KittyRiseAnimationActionData> actions, IEnumerable<int> levelsOfPlatforms)
    {
        var height = 0;
        // The selector changes height as it runs, so the list is filled at once and the sum is
        // made a single time. Levels of 3, 5 and 4 give bowls at 3, 8 and 12.
        List<int> bowls = [.. levelsOfPlatforms.Select(levels => height += levels)];
        foreach (var action in actions)
        {
            // With bowls at 3, 8 and 12, a PLATFORM_REACHED to level 9 is past its bowl: it is cut
            // to 8, and a RISE from 8 to 9 follows. Below the first bowl FindLast finds nothing
            // and gives 0. Other steps keep their level.
            var isPast = action.actionType == KittyRiseAnimationActionData.ActionType.PLATFORM_REACHED && !bowls.Contains(action.toLevel);
            var bowl = isPast ? bowls.FindLast(bowl => bowl < action.toLevel) : action.toLevel;
            yield return action with { toLevel = bowl };
            if (isPast)
                yield return new(KittyRiseAnimationActionData.ActionType.RISE, bowl, action.toLevel, 0, action.lives);
        }
    }

    public static bool isPlatformReached(
        this IReadOnlyDictionary<string, GetKittyRiseCommand.Response.Platform> platforms, int totalProgression)
    {
        var height = 0;
        // True only at the exact height of a platform, not above it: with levels of 3 and 5 it
        // holds for 3 and 8, but not for 4.
        return platforms.Values.Any(platform => (height += platform.level) == totalProgression);
    }
}
