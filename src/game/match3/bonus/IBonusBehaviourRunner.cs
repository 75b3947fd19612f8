using Velmora.Game.Match3.Bonus.Behaviours;
using Velmora.Game.Match3.Bonus.Glider;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Bonus;

/// <summary>Lets bonuses go off once their time has come.</summary>
public interface IBonusBehaviourRunner
{
    /// <summary>Raised when a bonus goes off.</summary>
    event Action<Entity>? onActivateBonus;

    /// <summary>A bonus gets ready to go off, or one that a glider carries lands.</summary>
    event Action<IBonusBehaviour>? onBehaviourCreated;

    event Action<IBonusBehaviour>? onBehaviourRemoved;

    /// <summary>Where the level's gliders fly.</summary>
    GliderTargetSelector gliderTargets { get; }

    /// <summary>Counts the marked bonuses down by one step, and starts those that are due.</summary>
    void checkIfBonusesReadyToActivate();
}
