namespace Velmora.Game.Events.Stars.Screens;

/// <summary>What the small popup of the stars event says.</summary>
public enum StarsEventState
{
    Ended = 0,
    GracePeriod = 1,
    Connected = 2,
    ExpiredEvent = 3,
    TimeToShoot = 4,
    TimeToShootLetsGo = 5,
}
