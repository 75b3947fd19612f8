using Velmora.Engine;
using Velmora.Game.Match3.Elements;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;
using Velmora.Game.Match3.View.CatBushes;
using Velmora.Game.Match3.View.Layers;
using Velmora.Tests.Game.Match3.Engine;
using Xunit;
using static Velmora.Game.Match3.Model.CellModifierTypes;
using static Velmora.Game.Match3.View.Layers.RoundBackgroundComponent.EdgeTypes;

namespace Velmora.Tests.Game.Match3.View;

public class ElementViewTests
{
    private readonly ShownField _field = new();

    /// <summary>Walls belong to the cell; the others that are left out only tell the rules something.</summary>
    public static TheoryData<CellModifierTypes> kinds =>
        [.. Enum.GetValues<CellModifierTypes>().Except([NONE, WALL, INITIAL_GENERATION_BLOCKER, BOTTLE_V2_TS, BIRD_HOUSE_TS])];

    [Theory]
    [MemberData(nameof(kinds))]
    public void everyElementHasItsPictureForEachStateColourAndSize(CellModifierTypes kind) => GameDriver.play(_ =>
    {
        HashSet<string> looks = [];
        for (var variant = 1; variant <= 8; variant++)
        {
            looks.Add(lookOf(variant, GemColors.RED, new SimpleVectorInt(2, 2)));
            lookOf(1, (GemColors)(variant - 1), new SimpleVectorInt(variant, (variant + 1) / 2));
        }
        var states = ElementTable.of(kind).hitPoints is { areShown: true } points ? points.most - points.least + 1 : 1;
        Assert.InRange(looks.Count, states, 8);
        return Task.CompletedTask;

        string lookOf(int hp, GemColors color, SimpleVectorInt size)
        {
            var field = new ShownField();
            if (kind == PORTAL)
                field.layPortal((0, 3), (7, 0));
            else
                field.lay((0, 3), kind, hp);
            var modifier = field.at((0, 3)).modifiers![0];
            (modifier.color, modifier.size) = (color, size);
            field.start();
            var look = picturesOf(field.element((0, 3), kind));
            field.view.sceneObject.destroy();
            return look;
        }
    });

    [Fact]
    public void everyPieceAndCoverHasAPictureOfItsOwn() => GameDriver.play(_ =>
    {
        var subtypes = new Dictionary<EntityTypes, int>
        {
            [EntityTypes.GEM] = 7, [EntityTypes.BONUS] = 5, [EntityTypes.INGREDIENT] = 2, [EntityTypes.COOKIE] = 3,
            [EntityTypes.ADDITIONAL_MOVES] = 10,
            [EntityTypes.NUT] = 3, [EntityTypes.RING_BOX] = 3, [EntityTypes.NO_RING_BOX] = 3, [EntityTypes.BALL] = 6,
        };
        _field.start();
        List<string> looks = [];
        foreach (var type in Enum.GetValues<EntityTypes>().Skip(1))
            for (var subtype = 1; subtype <= subtypes.GetValueOrDefault(type, 1); subtype++)
                for (var hp = 1; hp <= (type == EntityTypes.BALL ? 5 : 1); hp++)
                    show(new LevelEntity { type = (int)type, subtype = subtype, _hp = hp });
        foreach (var cover in Enum.GetValues<EntityModifierTypes>().Skip(1))
            for (var hp = 1; hp <= (cover == EntityModifierTypes.WINDOW ? 3 : 2); hp++)
                show(new LevelEntity
                {
                    type = (int)EntityTypes.GEM,
                    subtype = 1,
                    modifiers = [new Modifier { type = (int)cover, hp = hp }],
                });
        Assert.Distinct(looks);
        return Task.CompletedTask;

        void show(LevelEntity stored)
        {
            var piece = _field.cell((0, 0)).entity = _field.level.entityPool.createEntityOnStartByLevelData(_field.cell((0, 0)), stored);
            LayerViews.refreshAll(_field.level.levelModel);
            looks.Add(picturesOf(((Component)piece.viewComponent!).sceneObject));
        }
    });

    [Fact]
    public void aGeneratorShowsWhatItDrops() => GameDriver.play(_ =>
    {
        var drops = Enum.GetValues<GeneratorDropTypes>()[1..];
        for (var i = 0; i < drops.Length; i++)
            _field.lay((i % 8, 5 + i / 8), GENERATOR).generatorDrop = new GeneratorDrop { period = 99, type = drops[i] };
        _field.start();
        Assert.Distinct(drops.Select((_, i) => picturesOf(_field.element((i % 8, 5 + i / 8), GENERATOR))));
        return Task.CompletedTask;
    });

    [Theory]
    [InlineData(CARPET)]
    [InlineData(OIL)]
    [InlineData(WALLPAPER)]
    [InlineData(GRASS)]
    [InlineData(PARQUET)]
    [InlineData(WOODEN_PLANK)]
    public void aSurfaceClosesItsEdgeWhereANeighbourGoes(CellModifierTypes kind)
    {
        _field.lay((2, 7), kind).group = _field.lay((3, 7), kind).group = 1;
        _field.play(async driver =>
        {
            var (left, right) = (_field.element((2, 7), kind), _field.element((3, 7), kind));
            Assert.True(shows(left, RIGHT_EDGE_INNER) && shows(right, LEFT_EDGE_INNER) && !shows(left, RIGHT_EDGE_OUTER));
            _field.cell((3, 7)).damageModifier(kind);
            Assert.True(shows(left, RIGHT_EDGE_OUTER) && shows(right, LEFT_EDGE_OUTER) && !shows(left, RIGHT_EDGE_INNER));
            await driver.seconds(0.25f);
            Assert.Equal(0, right.transform.localScale.X);
            await driver.seconds(2);
            Assert.True(right.isDestroyed);
        });
    }

    [Fact]
    public void aSurfaceThatSpreadsGrowsAloneAndJoinsAfterwards()
    {
        _field.lay((2, 7), CARPET);
        _field.play(async driver =>
        {
            var carpet = new CellModifier { type = (int)CARPET };
            carpet.modifierView = _field.view.createModifierView(_field.cell((3, 7)), carpet);
            _field.cell((3, 7)).addModifier(carpet);
            var (old, grown) = (_field.element((2, 7), CARPET), _field.element((3, 7), CARPET));
            Assert.Equal(0, grown.transform.localScale.X);
            await driver.seconds(0.7f);
            Assert.True(shows(old, RIGHT_EDGE_OUTER) && shows(grown, LEFT_EDGE_OUTER));
            await driver.seconds(0.15f);
            Assert.True(shows(old, RIGHT_EDGE_INNER) && shows(grown, LEFT_EDGE_INNER));
        });
    }

    [Fact]
    public void highGrassJoinsOnlyHighGrassAndLeavesTheShortOne()
    {
        _field.lay((2, 7), GRASS, 2);
        _field.lay((3, 7), GRASS);
        _field.play(async driver =>
        {
            var grass = _field.element((2, 7), GRASS).get<GrassViewComponent>()!;
            var (lower, upper) = (grass.state1.sceneObject, grass.state2.sceneObject);
            Assert.True(shows(lower, RIGHT_EDGE_INNER) && !shows(lower, CENTER) && shows(upper, RIGHT_EDGE_OUTER) && shows(upper, CENTER));
            _field.cell((2, 7)).damageModifier(GRASS);
            await driver.seconds(0.3f);
            Assert.True(shows(lower, CENTER) && !upper.isActive);
        });
    }

    [Fact]
    public void aPlankJoinsItsOwnGroupAndSplintersOnlyWhenItIsHit()
    {
        _field.lay((1, 7), WOODEN_PLANK).group = 2;
        _field.lay((2, 7), WOODEN_PLANK, 3).group = _field.lay((3, 7), WOODEN_PLANK).group = 1;
        _field.play(async driver =>
        {
            var plank = _field.element((2, 7), WOODEN_PLANK);
            var splinters = plank.child("splinters")!;
            Assert.True(shows(plank, LEFT_EDGE_OUTER) && shows(plank, RIGHT_EDGE_INNER) && !splinters.isActive);
            _field.cell((2, 7)).damageModifier(WOODEN_PLANK);
            await driver.seconds(1.1f);
            Assert.True(splinters.isActive && plank.child("hp_2")!.isActive && !plank.child("hp_3")!.isActive);
            await driver.seconds(0.2f);
            Assert.False(splinters.isActive);
        });
    }

    [Fact]
    public void windowsShareAFrameAndATulipHasALastPaneOfItsOwn()
    {
        _field.put((2, 7), EntityTypes.TULIP, 1, EntityModifierTypes.WINDOW, 2);
        _field.put((3, 7), EntityTypes.GEM, (int)GemColors.PINK, EntityModifierTypes.WINDOW);
        _field.play(_ =>
        {
            var (left, right) = (_field.cover((2, 7)), _field.cover((3, 7)));
            Assert.True(shows(left, RIGHT_EDGE_INNER));
            Assert.Contains("window_2", picturesOf(left));
            _field.cell((2, 7)).entity!.damageModifier(EntityModifierTypes.WINDOW);
            Assert.Contains("window_tulip", picturesOf(left));
            _field.cell((3, 7)).entity!.damageModifier(EntityModifierTypes.WINDOW);
            Assert.True(shows(left, RIGHT_EDGE_OUTER));
            Assert.False(right.transform.isBelow(_field.piece((3, 7)).transform));
            return Task.CompletedTask;
        });
    }

    [Fact]
    public void aCupAnswersEveryHitAndStays()
    {
        _field.lay((2, 7), PENCIL);
        _field.play(async driver =>
        {
            var cup = _field.element((2, 7), PENCIL).get<Animator>()!;
            for (var hit = 0; hit < 3; hit++)
            {
                _field.cell((2, 7)).damageModifier(PENCIL);
                await driver.frames(3);
                Assert.Equal("Hit", cup.stateName());
                await driver.seconds(0.5f);
                Assert.Equal("Idle", cup.stateName());
            }
        });
    }

    [Fact]
    public void allCupsRunEmptyWithTheLastPencilThatTheGoalWants()
    {
        _field.description.LT = [.. _field.description.LT!, LevelSketch.collect(Target.CollectTypes.PENCIL, 2)];
        _field.lay((2, 7), PENCIL);
        _field.lay((5, 7), PENCIL);
        _field.play(async driver =>
        {
            var full = picturesOf(_field.element((5, 7), PENCIL));
            hit();
            Assert.Equal(full, picturesOf(_field.element((5, 7), PENCIL)));
            hit();
            var empty = picturesOf(_field.element((5, 7), PENCIL));
            Assert.NotEqual(full, empty);
            hit();
            await driver.seconds(0.5f);
            Assert.Equal((empty, empty), (picturesOf(_field.element((2, 7), PENCIL)), picturesOf(_field.element((5, 7), PENCIL))));
        });

        void hit() => _field.cell((2, 7)).tryToDamage(GemColors.NONE, EntityExplosionTypes.COMBINATION, true);
    }

    [Fact]
    public void neitherTrialRunsNorANewLevelLeavePicturesBehind()
    {
        _field.lay((0, 6), BASKET, 8);
        _field.lay((2, 6), BIRD_HOUSE, 5);
        _field.lay((5, 7), PIE);
        _field.lay((7, 7), WOOD_BOX);
        _field.play(async driver =>
        {
            var (pie, elements) = (picturesOf(_field.element((5, 7), PIE)), driver.world.findAll<ModifierView>(true).Count);
            _field.fire((3, 1), BonusTypes.ROCKET_H);
            await driver.seconds(1);
            _field.cell((5, 7)).setAllModifiers([.. _field.cell((5, 7)).getAllModifiers()]);
            Assert.Equal(pie, picturesOf(_field.element((5, 7), PIE)));
            _field.cell((7, 7)).damageModifier(WOOD_BOX);
            _field.level.startLevel();
            Assert.Equal(elements, driver.world.findAll<ModifierView>(true).Count);
        });
    }

    private static bool shows(SceneObject layer, RoundBackgroundComponent.EdgeTypes piece) =>
        layer.getAllInChildren<SpriteRenderer>().Exists(renderer => renderer.name == piece.ToString());

    /// <summary>The names of all that is drawn of it. Only the sheet of a wallpaper may be empty.</summary>
    private static string picturesOf(SceneObject shown)
    {
        var renderers = shown.getAllInChildren<SpriteRenderer>()
            .FindAll(static renderer => renderer is not { name: "sheet", sprite: null });
        Assert.NotEmpty(renderers);
        Assert.All(renderers, static renderer => Assert.True(renderer.sprite?.info != null, $"{renderer.sceneObject.path} has no picture"));
        return string.Join(" ", renderers.Select(static renderer => renderer.sprite!.name).Order());
    }
}
