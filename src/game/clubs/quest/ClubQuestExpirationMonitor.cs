using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Framework.Timers;

namespace Velmora.Game.Clubs.Quest;

/// <inheritdoc cref="IClubQuestExpirationMonitor"/>
public sealed class ClubQuestExpirationMonitor() : EventExpirationMonitor("ClubQuestBirdTimer"), IClubQuestExpirationMonitor
{
    public const string NAME = "clubQuestBirdTimer";

    [InjectFromServiceLocator] private readonly IClubQuestDataHolder _dataHolder = null!;

    protected override void subscribeOnDataChange() => follow(_dataHolder, static data => data.asExpirationData());
}
