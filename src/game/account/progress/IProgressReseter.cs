namespace Velmora.Game.Account.Progress;

/// <summary>Starts the player over, for testers.</summary>
public interface IProgressReseter
{
    void reset();

    event Action onProgressReset;
}
