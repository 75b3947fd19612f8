using Velmora.Engine;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;
using Velmora.Game.Match3.View;
using Velmora.Game.Match3.View.Pieces;
using Velmora.Tests.Game.Match3.Engine;

namespace Velmora.Tests.Game.Match3.View;

/// <summary>A level that a test lays out cell by cell, and then plays with all its pictures.</summary>
internal sealed class ShownField(int columns = 8, int rows = 8)
{
    public LevelVO description { get; } =
        LevelSketch.build(99, [LevelSketch.collect(Target.CollectTypes.RED_GEM, 9999)],
            Enumerable.Repeat(new string('.', columns), rows).ToArray());

    public LevelController level { get; private set; } = null!;

    public LevelView view { get; private set; } = null!;

    public LevelCell at(GridPosition place) => description.gameField!.Single(cell => cell.gridPosition == place);

    public Modifier lay(GridPosition place, CellModifierTypes type, int hp = 1)
    {
        var modifier = new Modifier { type = (int)type, hp = hp };
        at(place).modifiers = [.. at(place).modifiers ?? [], modifier];
        return modifier;
    }

    public void put(GridPosition place, EntityTypes type, int subtype,
        EntityModifierTypes cover = EntityModifierTypes.NONE, int coverHp = 1) =>
        at(place).entity = new LevelEntity
        {
            type = (int)type,
            subtype = subtype,
            modifiers = cover == EntityModifierTypes.NONE ? null : [new Modifier { type = (int)cover, hp = coverHp }],
        };

    public void layPortal(GridPosition entry, GridPosition exit)
    {
        lay(entry, CellModifierTypes.PORTAL).portalData =
            new() { isInType = true, myPosition = new(entry.x, entry.y), supporterPosition = new(exit.x, exit.y) };
        lay(exit, CellModifierTypes.PORTAL).portalData =
            new() { myPosition = new(exit.x, exit.y), supporterPosition = new(entry.x, entry.y) };
    }

    public Cell cell(GridPosition place) => level.levelModel.getCell(place)!;

    public EntityView piece(GridPosition place) => (EntityView)cell(place).entity!.viewComponent!;

    public SceneObject element(GridPosition place, CellModifierTypes type) =>
        ((Component)cell(place).getModifierByType(type)!.modifierView!).sceneObject;

    public SceneObject cover(GridPosition place) => ((Component)cell(place).entity!.getHigestModifier()!.modifierView!).sceneObject;

    public void play(Func<GameDriver, Task> story) => GameDriver.play(async driver =>
    {
        start();
        await driver.seconds(1);
        await story(driver);
    });

    /// <summary>Builds the field in the running game; no frame passes.</summary>
    public void start()
    {
        if (Camera.main == null)
            new SceneObject("Main Camera").add<Camera>();
        view = Resources.load<SceneObject>("Prefabs/GameScene/LevelView")!.copy().get<LevelView>()!;
        level = new LevelController(new LoneLevel(description), new Chance(5));
        view.sceneObject.add<LevelRunner>().levelController = level;
        view.initializeView(level);
        level.startLevel();
    }

    /// <summary>Turns the piece of a cell into a bonus and sets it off.</summary>
    public void fire(GridPosition place, BonusTypes bonus)
    {
        level.entityPool.modifyEntity(cell(place).entity!, EntityTypes.BONUS, (int)bonus);
        level.commandFlowController.switchEntities(cell(place), null);
    }

    public async Task rest(GameDriver driver)
    {
        await driver.seconds(0.5f);
        await driver.until(() => level.levelModel.isGameFieldStable(), "the field to rest", 60);
        level.hintManager.hideAllHints();
        await driver.seconds(1);
    }
}
