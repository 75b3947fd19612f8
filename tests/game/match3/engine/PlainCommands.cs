/*
 * Supplies a level's commands so that tests start from a known field. The set-up commands are
 * registered here, with a fill of its own, while those for play are passed on to the game's
 * LevelCommands.
 */
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Fill;
using Velmora.Game.Match3.Model;

namespace Velmora.Tests.Game.Match3.Engine;

/// <summary>The game's commands, with a starting field that is always the same.</summary>
public sealed class PlainCommands : ILevelCommands
{
    private readonly LevelCommands _game = new();

    public void addSetUpCommands(CommandRunner commands)
    {
        commands.addCommand(CommandKinds.PARSE_CONFIG, new SafeParseLevelConfigCommand());
        commands.addCommand(CommandKinds.GENERATE_GAME_FIELD, new GenerateGameFieldCommand());
        commands.addCommand(CommandKinds.FILL_GAME_FIELD, new Fill());
    }

    public void addFieldCommands(CommandRunner commands) => _game.addFieldCommands(commands);

    /// <summary>Colours of a diagonal pattern in which nothing matches.</summary>
    private static int colorFor(GridPosition at) => (at.x + 2 * at.y) % 5 + 1;

    private sealed class Fill : FieldCommand<Nothing, BaseCommand>
    {
        protected override void executeExt(Nothing data, Success success)
        {
            foreach (var cell in controller.levelModel.getAllCells())
                if (cell.entity == null && !cell.isBlockByCellModifier())
                    cell.entity = controller.entityPool.createEntity(cell, EntityTypes.GEM, colorFor(cell.positionInModel));
            controller.levelModel.isFieldCreated = true;
            success(this);
        }
    }
}
