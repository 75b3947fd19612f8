using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Fill;

/// <summary>Makes the field of a level from its description, with the pieces that the designer placed.</summary>
public sealed class GenerateGameFieldCommand : FieldCommand<LevelVO, BaseCommand>
{
    public override void initialize(ILevelController controller)
    {
        name = "GenerateGameField";
        base.initialize(controller);
    }

    protected override void executeExt(LevelVO description, Success success)
    {
        GameFieldBuilder.build(controller.levelModel, description, controller.entityPool);
        controller.levelHistory.setMovesCount(description.countOfMoves);
        success(this);
    }
}
