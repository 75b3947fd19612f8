using Velmora.Game.App.Scenes;
using Velmora.Game.Events.Framework.Bonuses;
using Velmora.Game.Level.Tutorial;
using Velmora.Game.Match3.Bonus;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Events.Birdie.Level;

/// <summary>Chooses the cells for the bird's bomb and rocket, and puts each on the field when it has been brought.</summary>
public sealed class BirdieBountyBonusSpawner(Func<ILevelController> getLevelController, IBonusSpawnerRules rules, Func<Component> getRunner)
{
    private readonly CellBlockInitiatorInfo _blockInitiator = new(CellBlockInitiatorInfo.BlockedBy.SpawnBonus);

    private List<(BonusTypes type, Cell cell)> _destinations = [];
    private BirdFlyController? _bird;
    private Routine? _visit;

    private static bool isLessonRunning => World.current.find<TutorialManager>()?.getCurrentTutorialStep() != null;

    private static bool areCurtainsDrawn => World.current.find<SceneTransitionScreen>() != null;

    /// <summary>The bomb's cell and the rocket's; none at all unless there are two.</summary>
    public static List<(BonusTypes type, Cell cell)> chooseDestinations(IBonusSpawnerRules rules, ILevelController level) =>
        rules.selectCell(level) is { } bomb && rules.selectCell(level, [bomb]) is { } rocket
            ? [(BonusTypes.BOMB, bomb), (BonusTypes.ROCKET_V, rocket)]
            : [];

    public void spawnBonuses()
    {
        _visit?.stop();
        _visit = getRunner().run(visit(getLevelController().levelModel));
    }

    public void spawn(BonusTypes bonusType, Cell cellForBonus)
    {
        cellForBonus.blockCell(_blockInitiator, BlockPurpose.ALL);
        new BonusSpawner(getLevelController()).spawnBonuses(cellForBonus, bonusType,
            () => cellForBonus.unblockCell(_blockInitiator, BlockPurpose.ALL));
    }

    /// <summary>A lesson needs the pieces that it points at, so the bird waits for its end; nor does it fly where nobody sees it.</summary>
    private IEnumerator<Wait> visit(LevelModel field)
    {
        var level = getLevelController();
        while (isLessonRunning || areCurtainsDrawn)
        {
            yield return Wait.frame;
            if (level.levelModel != field || !level.isFullyGenerated)
                yield break;
        }
        onLanded();
        _destinations = chooseDestinations(rules, level);
        _bird = World.current.find<BirdFlyController>(includeInactive: true);
        if (_destinations.Count == 0 || _bird == null)
            yield break;
        _bird.onBirdBroughtBonus += onBirdBroughtBonus;
        _bird.onLanded += onLanded;
        yield return Wait.forSteps(_bird.spawnBonuses(_destinations));
    }

    /// <summary>A quick player may have moved something else into the cell meanwhile, such as what the level asks for.</summary>
    private void onBirdBroughtBonus(Cell cell)
    {
        var level = getLevelController();
        if (_destinations.FindIndex(one => one.cell == cell) is >= 0 and var index && level.isPlaying(cell)
            && (cell.canTakeBonus() ? cell : rules.selectCalmCell(level)) is { } place)
            spawn(_destinations[index].type, place);
    }

    private void onLanded()
    {
        if (_bird == null)
            return;
        _bird.onBirdBroughtBonus -= onBirdBroughtBonus;
        _bird.onLanded -= onLanded;
        // This outlives the level.
        (_bird, _destinations) = (null, []);
    }
}
