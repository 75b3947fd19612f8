/*
 * Shows testers how the stars event stands and lets them report a win or a loss without playing a
 * level. Its figures come from the held StarsEventData, while request sends the chosen outcome,
 * with a shift of the event's clock, through the data requester. The overrides supply what is
 * particular to the stars, and the shared debug context does the rest.
 */
using Velmora.Game.Account.Progress;
using Velmora.Game.App.Contexts;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework.Testers;
using Velmora.Game.Events.Stars.Data;
using Velmora.Game.Events.Stars.Flows;
using Velmora.Game.Events.Stars.Screens;
using static Velmora.Game.Events.Stars.Data.GetStarsEventCommand;

namespace Velmora.Game.Events.Stars;

/// <summary>The testers' screen of the stars event and of its variant for beginners.</summary>
public sealed class StarsEventDebugContext()
    : BaseEventDebugContext(NAME, GameFeatures.STARS_EVENT, GameEventType.StarsEvent, StarsEventContext.NAME + ".pressIconBtn")
{
    public const string NAME = "starsEventDebug";

    [InjectFromServiceLocator] private readonly IStarsEventDataRequester _seDataRequester = null!;
    [InjectFromServiceLocator] private readonly IStarsEventDataHolder _seDataHolder = null!;

    protected override int cooldown => data.cooldown;

    /// <summary>
    /// This is the player's place on the leaderboard, not a game level; describe prints it as such.
    /// </summary>
    protected override int level => getUserPlaceAndScore(data.response.data.leaderboard).place;

    private StarsEventData data => _seDataHolder.getData();

    protected override string describe() =>
        data.isAvailable() ? $"ACTIVE\nPlace: {level}\nScore: {data.score}" : "Not available, need to join first";

    protected override bool isEventUnlocked() =>
        base.isEventUnlocked() || featureStatusProvider.isFeatureUnlocked(GameFeatures.STARS_EVENT_FOR_BEGINNERS);

    protected override async Task<bool> request(bool isWin, int debugTimeRewind)
    {
        var outcome = isWin ? StarsEventPersistenceData.Status.Win : StarsEventPersistenceData.Status.Lose;
        // False for the empty state or a reply of ACTION_IS_NOT_AVAILABLE; without a readable
        // reply the request throws instead.
        return (await _seDataRequester.requestAsync(ActionType.LevelWinOrLose, outcome, debugTimeRewind)).isAvailable();
    }

    protected override string getLogValueForMilestone(IEventFlow activeFlow) =>
        activeFlow is StarsEventRewardCollectionFlow ? LogItem.MILESTONE : "";
}
