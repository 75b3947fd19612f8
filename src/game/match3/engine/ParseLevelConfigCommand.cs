using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Engine;

/// <summary>Gives the level a description of its own; an error when there is none that can be played.</summary>
public class ParseLevelConfigCommand : FieldCommand<Nothing, LevelVO?>
{
    public override void initialize(ILevelController controller)
    {
        name = "ParseLevelConfig";
        base.initialize(controller);
    }

    protected override void executeExt(Nothing data, Success success) => success(read());

    protected LevelVO read()
    {
        var level = controller.surroundings.currentLevel;
        if (controller.surroundings.loadLevel() is not { } stored)
            throw new InvalidDataException(
                $"{GetType().Name} LevelVO loading failed with levelId.id: {level.id} and levelId.version: {level.version}");
        var description = stored.copy();
        LevelChecker.refuseBroken(description);
        return description;
    }
}
