using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Elements.Pies;

/// <summary>Listens to the pies and bomb pies of one level.</summary>
public sealed class PieDamageMonitor : IPieDamageMonitor
{
    public event Action<CellModifierTypes, Cell, Cell>? onCellDamaged;
    public event Action<CellModifierTypes, Cell, Cell>? onCellAboutToBeDamaged;

    public PieDamageMonitor(ILevelController levelController)
    {
        subscribeActions(levelController.commandRunner.getCommand<PieDestroyCommand>());
        subscribeActions(levelController.commandRunner.getCommand<BombPieDestroyCommand>());
    }

    private void subscribeActions(PieDestroyCommand command)
    {
        command.onCellDamaged += (type, pie, hit) => onCellDamaged?.Invoke(type, pie, hit);
        command.onCellAboutToBeDamaged += (type, pie, hit) => onCellAboutToBeDamaged?.Invoke(type, pie, hit);
    }
}
