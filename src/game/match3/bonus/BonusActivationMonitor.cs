using Velmora.Game.Core.Events;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Bonus;

/// <summary>Tells which bonuses the player sets off and which pairs the player makes, in whatever level is running.</summary>
public sealed class BonusActivationMonitor
{
    private readonly Func<ILevelController> _getLevelController;

    public BonusActivationMonitor(Func<ILevelController> getLevelController, IEventManager eventManager)
    {
        _getLevelController = getLevelController;
        eventManager.addListener(GameSceneEvents.PreLevelBonusesShown, listenToLevel);
    }

    public event Action<BonusTypes>? onBonusActivated;
    public event Action<DoubleBonusTypes>? onDoubleBonusCombined;

    /// <summary>The message can come more than once in a level.</summary>
    private void listenToLevel()
    {
        var command = _getLevelController().commandRunner.getCommand<BonusActivationCommand>();
        command.onBonusActivatedManually -= raiseBonusActivated;
        command.onDoubleBonusCombined -= raiseDoubleBonusCombined;
        command.onBonusActivatedManually += raiseBonusActivated;
        command.onDoubleBonusCombined += raiseDoubleBonusCombined;
    }

    private void raiseBonusActivated(BonusTypes type) => onBonusActivated?.Invoke(type);

    private void raiseDoubleBonusCombined(DoubleBonusTypes type) => onDoubleBonusCombined?.Invoke(type);
}
