namespace Velmora.Game.Events.Seahorse.Flows;

/// <summary>Lets the seahorses swim to where they are now, and leaves the popup open.</summary>
public sealed class SeahorseRaceOpenLeaderboardFlow : SeahorseRaceFlow
{
    protected override Task run(SeahorseData race)
    {
        _popupController.setCloseButtonActive(false);
        return _popupController.showLeaderboardPopupStateWithMoveAnimation(race);
    }
}
