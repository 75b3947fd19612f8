using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Tests.Game.Match3.Engine;

/// <summary>
/// The game's commands, with a starting field that is always the same, and with plain stand-ins for what the turn loop only
/// has to hear of: bonuses and the win sequence.
/// </summary>
public sealed class PlainCommands : ILevelCommands
{
    private readonly LevelCommands _game = new();

    public void addSetUpCommands(CommandRunner commands)
    {
        commands.createAndInitCommand<SafeParseLevelConfigCommand>(CommandTypes.PARSE_CONFIG);
        commands.createAndInitCommand<Velmora.Game.Match3.Fill.GenerateGameFieldCommand>(CommandTypes.GENERATE_GAME_FIELD);
        commands.createAndInitCommand<Fill>(CommandTypes.FILL_GAME_FIELD);
    }

    public void addFieldCommands(CommandRunner commands)
    {
        var kinds = new PlainRunner(commands);
        _game.addFieldCommands(kinds.commands);
        kinds.add<ActivateBonus>(CommandTypes.P_BONUS_ACTIVATION);
        kinds.add<WinAnimation>(CommandTypes.WIN_ANIMATION_COMMAND);
    }

    private sealed record PlainRunner(CommandRunner commands)
    {
        public T? add<T>(CommandTypes kind) where T : class, ICommand, new() =>
            commands.hasCommand(kind) ? null : commands.createAndInitCommand<T>(kind);
    }

    /// <summary>Colours of a diagonal pattern in which nothing matches.</summary>
    private static int colorFor(GridPosition at) => (at.x + 2 * at.y) % 5 + 1;

    public sealed class Fill : BaseCommand
    {
        protected override void executeExt(object? data, Success success)
        {
            foreach (var cell in controller.levelModel.getAllCells())
                if (cell.entity == null && !cell.isBlockByCellModifier())
                    cell.entity = controller.entityPool.createEntity(cell, EntityTypes.GEM, colorFor(cell.positionInModel));
            controller.levelModel.isFieldCreated = true;
            success(this);
        }
    }

    public sealed class ActivateBonus : BaseCommand
    {
        protected override void executeExt(object? data, Success success)
        {
            foreach (var cell in (List<Cell>)data!)
                if (cell.hasBonus())
                    cell.entity!.isBonusActive = true;
            success(null);
        }
    }

    public sealed class WinAnimation : BaseCommand
    {
        protected override void executeExt(object? data, Success success) => success(controller.levelModel.isGameFieldStable());
    }
}
