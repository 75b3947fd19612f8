namespace Velmora.Game.Core.Constants;

/// <summary>Which back end a build talks to.</summary>
public enum Environment
{
    DEV = 0,
    STAGE = 1,
    LIVE = 2,
    LOCAL = 3,
}
