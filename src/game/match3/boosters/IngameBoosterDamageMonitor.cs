using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Boosters;

/// <summary>Listens to the train and the firework of one level.</summary>
public sealed class IngameBoosterDamageMonitor : IIngameBoosterDamageMonitor
{
    public event Action<InGameBoosterTypes, Cell, Cell>? onCellDamaged;
    public event Action<InGameBoosterTypes, Cell, Cell>? onCellAboutToBeDamaged;

    public IngameBoosterDamageMonitor(ILevelController levelController)
    {
        subscribeActions(levelController.commandRunner.getCommand<FireworkCommand>());
        subscribeActions(levelController.commandRunner.getCommand<TrainCommand>());
    }

    private void subscribeActions(WaveBoosterCommand command)
    {
        command.onCellDamaged += (type, touched, hit) => onCellDamaged?.Invoke(type, touched, hit);
        command.onCellAboutToBeDamaged += (type, touched, hit) => onCellAboutToBeDamaged?.Invoke(type, touched, hit);
    }
}
