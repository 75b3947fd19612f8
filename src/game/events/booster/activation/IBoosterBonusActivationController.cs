namespace Velmora.Game.Events.Booster.Activation;

/// <summary>Sends the chosen bonuses on their way when the meter pays out.</summary>
public interface IBoosterBonusActivationController
{
    event Action onBoosterActivated;
}
