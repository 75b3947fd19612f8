/*
 * Lets testers see how the star rush stands and move it on without playing. The score, stars and
 * cooldown are read from the data holder at each use, while a simulated win or loss goes out
 * through the requester. The base is given the path of the icon's click action, so it can start
 * the flows a press would start.
 */
using Velmora.Game.App.Contexts;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Framework.Testers;
using Velmora.Game.Events.Rush.Screens;
using static Velmora.Game.Events.Rush.GetStarRushEventCommand;

namespace Velmora.Game.Events.Rush;

/// <summary>The testers' screen of the star rush.</summary>
public sealed class StarRushEventDebugContext()
    : BaseEventDebugContext(NAME, GameFeatures.STAR_RUSH, GameEventType.StarRush, StarRushEventIconContext.NAME + ".click")
{
    public const string NAME = "starRushEventDebug";

    [InjectFromServiceLocator] private readonly IStarRushDataRequester _dataRequester = null!;
    [InjectFromServiceLocator] private readonly IStarRushDataHolder _dataHolder = null!;

    public override bool hearsWithOthers => false;

    protected override int cooldown => data.cooldown;

    protected override int level => data.currentStars;

    private StarRushData data => _dataHolder.getData();

    protected override string describe() =>
        data.joined ? $"ACTIVE\nScore: {data.currentStars} from {data.maxStars}" : "Not available, need to join first";

    /// <summary>
    /// The reply must be both available and joined, because a player who has not joined still gets
    /// an available race from asStarRushData.
    /// </summary>
    protected override async Task<bool> request(bool isWin, int debugTimeRewind) =>
        (await _dataRequester.requestAsync(isWin ? ActionType.Win : ActionType.Lose, debugTimeRewind)) is { available: true, joined: true };
}
