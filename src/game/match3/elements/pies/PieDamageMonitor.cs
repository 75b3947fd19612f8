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
        subscribeActions(levelController.commandRunner.getCommand<PieDestroyCommand>(CommandTypes.PIE_DESTROY));
        subscribeActions(levelController.commandRunner.getCommand<PieDestroyCommand>(CommandTypes.BOMB_PIE_DESTROY));
    }

    private void subscribeActions(PieDestroyCommand? command)
    {
        if (command == null)
            return;
        command.onCellDamaged += (type, pie, hit) => onCellDamaged?.Invoke(type, pie, hit);
        command.onCellAboutToBeDamaged += (type, pie, hit) => onCellAboutToBeDamaged?.Invoke(type, pie, hit);
    }
}
