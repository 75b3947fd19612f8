namespace Velmora.Game.Net.Screens;

/// <summary>Whether the game can reach its server.</summary>
public interface IConnectionChecker
{
    void attachOnConnectionChanged(Action<bool> listener);

    void detachOnConnectionChanged(Action<bool> listener);

    bool hasConnection { get; }
}
