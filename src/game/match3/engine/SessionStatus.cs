namespace Velmora.Game.Match3.Engine;

/// <summary>How the running level stands.</summary>
public enum SessionStatus
{
    PLAY = 0,
    WIN = 1,
    FAIL = 2,
}
