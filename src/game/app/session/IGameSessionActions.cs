namespace Velmora.Game.App.Session;

/// <summary>Moments of the running game to which a service can listen.</summary>
public interface IGameSessionActions
{
    /// <summary>Called when the infrastructure services are there.</summary>
    Action OnInitComponents { get; }

    Action<int> currencyChanges { get; }

    Action moreThanFiveLivesMessage { get; }

    Action hammerCountChange { get; }
}
