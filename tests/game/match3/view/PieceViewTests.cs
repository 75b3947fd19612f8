using System.Numerics;
using Velmora.Engine;
using Velmora.Game.Match3.Matching;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View.Pieces;
using Xunit;
using static Velmora.Game.Match3.Model.EntityAnimationTypes;

namespace Velmora.Tests.Game.Match3.View;

public class PieceViewTests
{
    private readonly ShownField _field = new();

    [Theory]
    [InlineData(EntityModifierTypes.ICE)]
    [InlineData(EntityModifierTypes.CHAIN)]
    [InlineData(EntityModifierTypes.WINDOW)]
    public void aHeldBonusIsSeenAndStandsStillUntilItIsFreed(EntityModifierTypes cover)
    {
        _field.put((3, 7), EntityTypes.BONUS, (int)BonusTypes.BOMB, cover);
        _field.play(async driver =>
        {
            var (bomb, piece) = (_field.cell((3, 7)).entity!, _field.piece((3, 7)));
            bomb.changeAnimatorState(TIP);
            Assert.Single(await watch(driver, piece));
            assertSeen(piece);
            Assert.Null(piece.sceneObject.getInChildren<AdditionalEntityViewObjects>());

            bomb.damageModifier(cover);
            Assert.True((await watch(driver, piece)).Count > 10);
            Assert.NotNull(piece.sceneObject.getInChildren<AdditionalEntityViewObjects>());
        });
    }

    /// <summary>Whoever has merged two bonuses sees both until they go off.</summary>
    [Fact]
    public void twoBonusesInOneShowThePicturesOfBoth() => _field.play(_ =>
    {
        var bonuses = Enum.GetValues<BonusTypes>().Where(static type => type is >= BonusTypes.ROCKET_V and <= BonusTypes.RAINBOW).ToList();
        var (entity, piece) = (_field.cell((3, 3)).entity!, _field.piece((3, 3)));
        foreach (var first in bonuses)
            foreach (var second in bonuses)
            {
                entity.setDoubleBonusType(first, second);
                _field.level.entityPool.modifyEntity(entity, EntityTypes.BONUS, (int)first);
                var shown = piece.sceneObject.getInChildren<AdditionalEntityViewObjects>()!.Renderers.OfType<SpriteRenderer>()
                    .Select(static x => x.sprite!.name).ToList();
                Assert.True(bonuses.Count(type => shown.Contains($"entity_2{(int)type}")) >= (kindOf(first) == kindOf(second) ? 1 : 2),
                    $"{first} and {second} show {string.Join(' ', shown)}");
            }
        return Task.CompletedTask;

        static BonusTypes kindOf(BonusTypes type) => type == BonusTypes.ROCKET_H ? BonusTypes.ROCKET_V : type;
    });

    [Fact]
    public void aFrozenPieceComesOutOfAPortalWholeAndIsStillAgain()
    {
        _field.layPortal((0, 7), (7, 0));
        _field.put((0, 7), EntityTypes.GEM, (int)GemColors.PINK, EntityModifierTypes.ICE);
        _field.play(async driver =>
        {
            var (gem, piece, ice) = (_field.cell((0, 7)).entity!, _field.piece((0, 7)), _field.cover((0, 7)));
            _field.fire((7, 3), BonusTypes.ROCKET_H);
            await driver.until(() => alphaOf(piece) < 0.5f && ice.get<CanvasGroup>()!.alpha < 0.5f, "both to go into the portal");
            await _field.rest(driver);
            Assert.Equal(7, gem.cell!.positionInModel.x);
            assertSeen(piece);
            Assert.Equal((0f, 1f, Vector3.One), (piece.animatorSpeed, ice.get<CanvasGroup>()!.alpha, ice.transform.localScale));
        });
    }

    [Fact]
    public void ofWhatAPieceIsToldOutOfSightOnlyTheLastCounts() => _field.play(async driver =>
    {
        var bomb = _field.level.entityPool.createEntityWithoutPool(null, EntityTypes.BONUS, (int)BonusTypes.BOMB);
        var piece = (EntityView)bomb.viewComponent!;
        bomb.changeAnimatorState(PORTAL_IN);
        bomb.changeAnimatorState(TIP);
        await driver.frames(5);
        piece.placeInCell(bomb, _field.cell((3, 3)));
        await driver.frames(2);
        Assert.True(piece.isInAnimatorState("Tip"));
    });

    [Theory]
    [InlineData(new[] { RESET, APPEAR }, "Appear")]
    [InlineData(new[] { APPEAR, DESTROY }, "Shown")]
    [InlineData(new[] { TIP, RESET_TIP }, "Shown")]
    [InlineData(new[] { RESET_TIP, TIP }, "Tip")]
    public void triggersOfOneFrameDoNotContradictEachOther(EntityAnimationTypes[] told, string expected)
    {
        _field.put((3, 3), EntityTypes.BONUS, (int)BonusTypes.BOMB);
        _field.play(async driver =>
        {
            Array.ForEach(told, _field.cell((3, 3)).entity!.changeAnimatorState);
            await driver.seconds(0.3f);
            Assert.True(_field.piece((3, 3)).isInAnimatorState(expected));
        });
    }

    [Fact]
    public void noPieceStaysUnseenOrBentAfterBlastsChangesOfKindOrAPauseOfTheField()
    {
        _field.put((4, 3), EntityTypes.BONUS, (int)BonusTypes.BOMB);
        _field.put((5, 4), EntityTypes.COOKIE, 3, EntityModifierTypes.CHAIN);
        _field.put((2, 4), EntityTypes.NUT, 3);
        _field.play(async driver =>
        {
            _field.fire((3, 3), BonusTypes.BOMB);
            await _field.rest(driver);
            _field.level.entityPool.tryToModifyCellEntityAsBonusWithoutResetAnimation(_field.cell((0, 0)), (int)BonusTypes.GLIDER);
            await check();
            _field.view.changeGameRootState(false);
            _field.view.changeGameRootState(true);
            await check();

            async Task check()
            {
                _field.level.hintManager.hideAllHints();
                await driver.seconds(0.3f);
                Assert.All(driver.world.findAll<EntityView>(), assertSeen);
            }
        });
    }

    [Theory]
    [InlineData(BonusTypes.BOMB, true)]
    [InlineData(BonusTypes.NONE, false)]
    public void aHintLetsThePieceLeanAndTwoBonusesTowardsEachOther(BonusTypes bonus, bool bothLean)
    {
        if (bonus != BonusTypes.NONE)
            _field.put((3, 3), EntityTypes.BONUS, (int)bonus);
        _field.play(async driver =>
        {
            var (from, to) = (_field.cell((3, 3)), _field.cell((4, 3)));
            _field.level.hintManager.hideAllHints();
            await driver.seconds(0.3f);
            _field.level.hintManager.showHint(new Combination { switchCell = from, targetCell = to, cells = [from, to] });
            await driver.seconds(1);
            Assert.Equal((false, !bothLean), (_field.piece((3, 3)).isRestingIn(from), _field.piece((4, 3)).isRestingIn(to)));

            _field.level.hintManager.hideAllHints();
            await driver.seconds(0.3f);
            Assert.Equal((true, true), (_field.piece((3, 3)).isRestingIn(from), _field.piece((4, 3)).isRestingIn(to)));
        });
    }

    [Fact]
    public void whatShinesAroundABonusIsSortedWithItAndGoesWithIt()
    {
        _field.put((3, 3), EntityTypes.BONUS, (int)BonusTypes.RAINBOW);
        _field.play(_ =>
        {
            var piece = _field.piece((3, 3));
            var extras = piece.sceneObject.getInChildren<AdditionalEntityViewObjects>()!.Renderers;
            var before = extras.ConvertAll(static extra => extra.sortingOrder);
            piece.setSortingOrder(10);
            piece.setSortingLayer(SortingLayer.TopLayer);
            Assert.Equal(before.Select(static order => (order + 7, (SortingLayer?)SortingLayer.TopLayer)),
                extras.Select(static extra => (extra.sortingOrder, extra.sortingLayer)));
            _field.level.entityPool.tryToModifyCellEntity(_field.cell((3, 3)), (int)GemColors.PINK);
            Assert.Null(piece.sceneObject.getInChildren<AdditionalEntityViewObjects>(true));
            return Task.CompletedTask;
        });
    }

    [Fact]
    public void aPieceThatOutlastsTheBlowOfARainbowCalmsDown()
    {
        _field.put((0, 7), EntityTypes.GEM, (int)GemColors.BLUE, EntityModifierTypes.CHAIN, 2);
        _field.put((7, 0), EntityTypes.BONUS, (int)BonusTypes.RAINBOW);
        _field.put((7, 1), EntityTypes.GEM, (int)GemColors.BLUE);
        _field.play(async driver =>
        {
            var held = _field.piece((0, 7)).transform;
            _field.level.commandFlowController.switchEntities(_field.cell((7, 0)), _field.cell((7, 1)));
            await driver.until(() => held.localScale.X > 1.1f, "the beam");
            await _field.rest(driver);
            Assert.Equal((Vector3.One, 0), (held.localScale, held.angle));
        });
    }

    [Fact]
    public void nothingOfANewPieceIsSeenAboveTheField() => _field.play(async driver =>
    {
        var edge = _field.view.transform.toWorld(new Vector2(0, _field.cell((0, 0)).position.Y + 0.55f)).Y;
        var wasCut = false;
        _field.fire((3, 0), BonusTypes.ROCKET_H);
        await driver.until(() => _field.cell((3, 0)).entity == null, "the row to be cleared");
        await driver.until(() => _field.cell((3, 0)).entity != null, "a new piece");
        var picture = _field.piece((3, 0)).renderer;
        for (var frame = 0; frame < 10; frame++)
        {
            await Delay.endOfFrame();
            wasCut |= picture.cutoffHeight is > 0.3f and < 0.7f;
            Assert.True(picture.cutoffHeight == 1 || picture.worldBounds.max.Y - picture.cutoffHeight * picture.worldBounds.height <= edge,
                $"in frame {frame}");
            await driver.frames();
        }
        Assert.True(wasCut);
    });

    private static float alphaOf(EntityView piece) => piece.renderer.sceneObject.getInParent<CanvasGroup>()!.alpha;

    private static void assertSeen(EntityView piece)
    {
        var view = piece.renderer.transform.parent!;
        Assert.Equal((1f, Vector3.One, 0f), (alphaOf(piece), view.localScale, view.angle));
    }

    /// <summary>All the ways in which the picture stands within half a second.</summary>
    private static async Task<HashSet<Matrix3x2>> watch(GameDriver driver, EntityView piece)
    {
        HashSet<Matrix3x2> seen = [];
        for (var frame = 0; frame < 30; frame++)
        {
            await driver.frames();
            seen.Add(piece.renderer.transform.worldMatrix);
        }
        return seen;
    }
}
