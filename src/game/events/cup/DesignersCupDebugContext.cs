using Velmora.Game.App.Contexts;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Cup.Flows;
using Velmora.Game.Events.Cup.Screens;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework.Testers;
using static Velmora.Game.Events.Cup.GetDesignersCupEventCommand;

namespace Velmora.Game.Events.Cup;

/// <summary>The testers' screen of the designers cup.</summary>
public sealed class DesignersCupDebugContext()
    : BaseEventDebugContext(NAME, GameFeatures.DESIGNERS_CUP, GameEventType.DesignersCup, DesignersCupContext.NAME + ".pressIconBtn")
{
    public const string NAME = "designersCupDebug";

    [InjectFromServiceLocator] private readonly IDesignersCupDataRequester _dcDataRequester = null!;
    [InjectFromServiceLocator] private readonly IDesignersCupDataHolder _dcDataHolder = null!;

    protected override int cooldown => data.cooldown;

    protected override int level => getUserPlaceAndScore(data.leaderboard).place;

    /// <summary>The popup of a cup that is over comes by itself.</summary>
    protected override bool canOpen => base.canOpen && !data.eventIsOver;

    private DesignersCupData data => _dcDataHolder.getData();

    protected override string describe() => data switch
    {
        { available: false } when !eventsDataHolder.getEventData(eventType).joined => "NOT JOINED",
        { available: false } => "Not available, need to reset",
        { eventIsOver: true } => "COMPLETED",
        _ => $"ACTIVE\nPlace: {level}\nScore: {getUserPlaceAndScore(data.leaderboard).score}",
    };

    protected override async Task<bool> request(bool isWin, int debugTimeRewind)
    {
        // The requester knows only levels that have begun.
        _dcDataRequester.setCurrentLevelComplexity();
        return (await _dcDataRequester.requestAsync(isWin ? ActionType.LevelWin : ActionType.Status, debugTimeRewind)).available;
    }

    protected override string getLogValueForMilestone(IEventFlow activeFlow) =>
        activeFlow is DesignersCupRewardCollectionFlow ? LogItem.MILESTONE : "";
}
