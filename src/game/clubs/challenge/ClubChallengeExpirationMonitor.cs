using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Framework.Timers;

namespace Velmora.Game.Clubs.Challenge;

/// <inheritdoc cref="IClubChallengeExpirationMonitor"/>
public sealed class ClubChallengeExpirationMonitor() : EventExpirationMonitor(NAME), IClubChallengeExpirationMonitor
{
    public const string NAME = "clubChallengeTimer";

    [InjectFromServiceLocator] private readonly IClubChallengeDataHolder _dataHolder = null!;

    private ClubChallengeData? _counted;

    protected override void subscribeOnDataChange()
    {
        _dataHolder.onDataChanged += count;
        count(_dataHolder.getData());
    }

    // A push announces the same data again, whose seconds are long out of date.
    private void count(ClubChallengeData data)
    {
        if (data != _counted)
            onDataChanged((_counted = data).asExpirationData());
    }
}
