/*
 * Checks how the pool makes, recycles and converts pieces on a field of a red gem, a yellow gem
 * and an empty cell. xUnit makes a new instance of the class for each case, so a piece left in the
 * pool by one case cannot reach another. The pool reads the model through a delegate, and the
 * model's clock ends the timed block that a conversion puts on a cell.
 */
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Xunit;

namespace Velmora.Tests.Game.Match3.Model;

public class EntityCreatorAndPoolTests
{
    private readonly LevelModel _model = FieldSketch.build("RY.");
    private readonly EntityCreatorAndPool _pool;

    public EntityCreatorAndPoolTests() => _pool = new EntityCreatorAndPool(() => _model, 0.2f);

    /// <summary>
    /// A cookie of subtype 3 asked for with 0 hit points gets 3; the other rows get the number they
    /// pass.
    /// </summary>
    [Theory]
    [InlineData(EntityTypes.GEM, 3, 0, 0)]
    [InlineData(EntityTypes.COOKIE, 3, 0, 3)]
    [InlineData(EntityTypes.NUT, 0, 2, 2)]
    [InlineData(EntityTypes.BALL, 2, 3, 3)]
    public void aUsedPieceIsLikeANewOne(EntityTypes type, int subtype, int hp, int expectedHp)
    {
        // Has to be made before addToPool, or it would take the recycled piece and be compared
        // with itself.
        var fresh = _pool.createEntity(null, type, subtype, hp, ice());
        // A red gem, so the cookie, nut and ball rows also show a piece coming back as another
        // type.
        var used = _model.getCell(0, 0)!.entity!;
        used.addModifier(new EntityModifier { type = (int)EntityModifierTypes.WINDOW });
        used.setAsImmuneForDamageForAWhile(5);
        used.setDoubleBonusType(BonusTypes.BOMB, BonusTypes.BOMB);
        used.behaveComponent.setIsDestroyedFlag(true);
        used.behaveComponent.setIsLogicFallingFlag(true);
        used.behaveComponent.setIsCatchedByIngredientCatcherFlag(true);
        _pool.addToPool(used);

        var again = _pool.createEntity(null, type, subtype, hp, ice());

        // Without this check a pool that made a new piece every time would pass too.
        Assert.Same(used, again);
        Assert.Equal(expectedHp, again.hp);
        Assert.Equal(describe(fresh), describe(again));
    }

    [Fact]
    public void aCellIsClosedWhileItsPieceBecomesABonus()
    {
        var cell = _model.getCell(1, 0)!;
        _pool.tryToModifyCellEntityAsBonus(cell, (int)BonusTypes.GLIDER);
        Assert.True(cell.hasBonusOfType(BonusTypes.GLIDER));
        Assert.True(cell.getBlockStatus(BlockPurpose.ALL));
        _model.clock.advance(0.2);
        Assert.False(cell.getBlockStatus(BlockPurpose.FALLING));

        // With no piece to convert the answer is null, and no block may stay behind on the cell.
        var empty = _model.getCell(2, 0)!;
        Assert.Null(_pool.tryToModifyCellEntity(empty, EntityTypes.INGREDIENT, 2));
        Assert.False(empty.getBlockStatus(BlockPurpose.FALLING));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(6)]
    public void aBonusOfNoKindBecomesARedGem(int subtype)
    {
        var stored = new LevelEntity { type = (int)EntityTypes.BONUS, subtype = subtype };
        Assert.Equal(GemColors.RED, _pool.createEntityOnStartByLevelData(_model.getCell(2, 0)!, stored).gemColor);
        // The stored record is rewritten as well, not just the piece made from it.
        Assert.Equal(EntityTypes.GEM, stored.entityType);
    }

    private static EntityModifiersVO ice()
    {
        var covers = new EntityModifiersVO();
        covers.addModifierInPool(new EntityModifier { type = (int)EntityModifierTypes.ICE, hp = 2 });
        return covers;
    }

    private static string describe(Entity piece)
    {
        var flags = piece.behaveComponent;
        return $"{piece} {piece.hp} {piece.doubleBonusType} {flags.isDestroyed} {flags.isFalling} {flags.isCatchedByIngredientCatcher} {flags.isImmuneForDamage} "
            + string.Join(' ', piece.getAllModifiers().Select(cover => $"{cover.entityModifierType}{cover.hp}"))
            + piece.hasModifier(EntityModifierTypes.WINDOW);
    }
}
