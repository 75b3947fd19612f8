namespace Velmora.Game.Tracking.Firebase;

/// <summary>Whether Firebase can be used on this device.</summary>
public enum DependencyStatus
{
    Available,
    UnavailableDisabled,
    UnavailableOther,
}
