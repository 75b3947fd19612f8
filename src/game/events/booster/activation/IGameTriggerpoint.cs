namespace Velmora.Game.Events.Booster.Activation;

/// <summary>Tells that a moment of play has come.</summary>
public interface IGameTriggerpoint
{
    event Action? fulfilled;
}
