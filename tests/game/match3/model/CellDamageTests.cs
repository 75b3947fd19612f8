/*
 * Checks what a hit does to one cell: which of its layers and pieces take it, which shield others,
 * and what is reported to the model. The tests work on the middle cell of a small field and
 * collect the reports of onCellDamaged as text, in order. Most of them strike through hit, which
 * readies the cell before each blow; tests about several blows in one turn call tryToDamage
 * themselves. Timed tests move the model's clock by hand.
 */
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Xunit;
using static Velmora.Game.Match3.Model.CellModifierTypes;

namespace Velmora.Tests.Game.Match3.Model;

public class CellDamageTests
{
    /// <summary>
    /// Filled by the handler from the constructor. xUnit makes a new instance for every case, so it
    /// starts out empty each time.
    /// </summary>
    private readonly List<string> _reports = [];
    /// <summary>
    /// The middle cell starts without a piece and has neighbours on all sides.
    /// </summary>
    private readonly LevelModel _model = FieldSketch.build("RYB", "G.M", "PPR");
    private readonly Cell _cell;

    public CellDamageTests()
    {
        // Hits on a modifier are listed by the modifier's name, others by the type of damage. A
        // hit that only wears something down can thus show up as NONE.
        _model.onCellDamaged += (_, hit) => _reports.Add(hit.type switch
        {
            CellData.DamageType.CELL_MODIFIER => hit.cellModifier.ToString(),
            CellData.DamageType.ENTITY_MODIFIER => hit.entityModifier.ToString(),
            _ => hit.type.ToString(),
        });
        _cell = _model.getCell(1, 1)!;
    }

    /// <summary>
    /// Two blows are struck each time. A wood box of 2 reports NONE and then its name, wallpaper
    /// and parquet report their name for each layer, and a flower box reports once. isNeighbor
    /// tells a hit next to the cell from one on the cell itself: parquet ignores the match beside
    /// it, while wallpaper feels even a bomb there.
    /// </summary>
    [Theory]
    [InlineData(WOOD_BOX, 2, EntityExplosionTypes.COMBINATION, true, "NONE WOOD_BOX")]
    [InlineData(WOOD_BOX, 1, EntityExplosionTypes.BOMB, true, "")]
    [InlineData(WALLPAPER, 2, EntityExplosionTypes.BOMB, true, "WALLPAPER WALLPAPER")]
    [InlineData(PARQUET, 2, EntityExplosionTypes.BOMB, false, "PARQUET PARQUET")]
    [InlineData(PARQUET, 2, EntityExplosionTypes.COMBINATION, true, "")]
    [InlineData(FLOWER_BOX, 2, EntityExplosionTypes.COMBINATION, false, "FLOWER_BOX")]
    public void elementTakesHitsByItsOwnRules(CellModifierTypes type, int hp, EntityExplosionTypes blast, bool isNeighbor, string reports)
    {
        _cell.addModifier(new CellModifier { type = (int)type, hp = hp });

        hit(blast, isNeighbor, 2);

        Assert.Equal(reports, string.Join(' ', _reports));
        // In all of these cases something is reported exactly when the element is gone afterwards.
        Assert.Equal(reports != "", !_cell.hasModifier(type));
    }

    [Theory]
    [InlineData(PARQUET)]
    [InlineData(TILES)]
    [InlineData(GRASS)]
    public void anIngredientShieldsTheFloorAlsoWhileItFalls(CellModifierTypes floor)
    {
        _cell.addModifier(new CellModifier { type = (int)floor, hp = 1 });
        _cell.entity = new FieldOnlyLevel(_model).entityPool.createEntity(_cell, EntityTypes.INGREDIENT, 1);
        // The flag marks the ingredient as about to fall while it still stands in the cell, and
        // the floor must be shielded during that time too.
        _cell.entity.behaveComponent.setIsLogicFallingFlag(true);

        hit(EntityExplosionTypes.BOMB, false);

        Assert.True(_cell.hasModifier(floor));
    }

    /// <summary>A match can form beside it in the very step in which it is to fall.</summary>
    [Theory]
    [InlineData(EntityTypes.COOKIE)]
    [InlineData(EntityTypes.RING_BOX)]
    public void whatIsAboutToFallStillFeelsAMatch(EntityTypes type)
    {
        // Of 3 hit points the first match takes one, as only the logic flag is set. Once the tween
        // flag is set as well the piece is really moving, and the second match leaves it at 2.
        var piece = put(type, 0, hp: 3);
        piece.behaveComponent.setIsLogicFallingFlag(true);
        hit(EntityExplosionTypes.COMBINATION, isNeighbor: true);
        piece.behaveComponent.setIsTweenFallingFlag(true);
        hit(EntityExplosionTypes.COMBINATION, isNeighbor: true);
        Assert.Equal(2, piece.hp);
    }

    [Fact]
    public void floorsWearDownFromTheTop()
    {
        // The order of adding differs on purpose from the order of wear: each of the three blows
        // takes the topmost floor that is left, wherever it stands in the list.
        foreach (var floor in (CellModifierTypes[])[PARQUET, OIL, TILES])
            _cell.addModifier(new CellModifier { type = (int)floor, hp = 1 });
        hit(EntityExplosionTypes.BOMB, false, 3);
        Assert.Equal(["OIL", "TILES", "PARQUET"], _reports);
    }

    /// <summary>A flower box takes no hit after this one, so a level could not be won if it went uncounted.</summary>
    [Theory]
    [InlineData(FLOWER_BOX, HammerDamageType.FLOWER_BOX)]
    [InlineData(WOODEN_PLANK, HammerDamageType.WOODEN_PLANK)]
    public void hammerCountsForTheGoal(CellModifierTypes type, HammerDamageType blow)
    {
        _cell.addModifier(new CellModifier { type = (int)type, hp = 2 });
        _cell.tryToDamageByHammer(blow);
        // There are 2 hit points and a single blow, so the name has to be reported with the first
        // blow, not only with the last.
        Assert.Equal([type.ToString()], _reports);
    }

    [Fact]
    public void iceOfATulipCountsOnce()
    {
        put(EntityTypes.TULIP, 1).addModifier(new EntityModifier { type = (int)EntityModifierTypes.ICE, hp = 1 });
        var ice = 0;
        // Counts the ice in every report, whatever its type. _reports would hide a second mention,
        // since the report of the tulip is listed there under its type only.
        _model.onCellDamaged += (_, data) => ice += data.entityModifier == EntityModifierTypes.ICE ? 1 : 0;
        hit(EntityExplosionTypes.COMBINATION, false);
        Assert.Equal(1, ice);
        Assert.Contains("TULIP", _reports);
    }

    /// <summary>
    /// The gem beneath survives in every case. A window breaks from a match beside it, while ice
    /// needs a hit on its own cell. Ice of 2 is only worn down and so reports no name.
    /// </summary>
    [Theory]
    [InlineData(EntityModifierTypes.WINDOW, 1, true, "WINDOW NONE")]
    [InlineData(EntityModifierTypes.ICE, 1, true, "")]
    [InlineData(EntityModifierTypes.ICE, 1, false, "ICE NONE")]
    [InlineData(EntityModifierTypes.ICE, 2, false, "NONE NONE")]
    public void coverShieldsItsPiece(EntityModifierTypes cover, int hp, bool isNeighbor, string reports)
    {
        put(EntityTypes.GEM, 1).addModifier(new EntityModifier { type = (int)cover, hp = hp });

        hit(EntityExplosionTypes.COMBINATION, isNeighbor);

        Assert.Equal(reports, string.Join(' ', _reports));
        Assert.False(_cell.entity.isDestroyed());
        // A hit that reached nothing must not use up the cell's turn, so the cell counts as
        // damaged only when something was reported.
        Assert.Equal(reports != "", _cell.isCellDamaged());
    }

    /// <summary>
    /// A gem is destroyed by a match it is part of, a cookie by a match beside it or by a rocket,
    /// but not by a rainbow. An ingredient withstands the bomb, and a key goes only with KEY_CHEST.
    /// </summary>
    [Theory]
    [InlineData(EntityTypes.GEM, EntityExplosionTypes.COMBINATION, false, true)]
    [InlineData(EntityTypes.GEM, EntityExplosionTypes.COMBINATION, true, false)]
    [InlineData(EntityTypes.COOKIE, EntityExplosionTypes.COMBINATION, true, true)]
    [InlineData(EntityTypes.COOKIE, EntityExplosionTypes.COMBINATION, false, false)]
    [InlineData(EntityTypes.COOKIE, EntityExplosionTypes.ROCKET_H, false, true)]
    [InlineData(EntityTypes.COOKIE, EntityExplosionTypes.RAINBOW, false, false)]
    [InlineData(EntityTypes.INGREDIENT, EntityExplosionTypes.BOMB, false, false)]
    [InlineData(EntityTypes.KEY, EntityExplosionTypes.BOMB, false, false)]
    [InlineData(EntityTypes.KEY, EntityExplosionTypes.KEY_CHEST, false, true)]
    public void pieceIsDestroyedByWhatReachesIt(EntityTypes type, EntityExplosionTypes blast, bool isNeighbor, bool destroyed)
    {
        put(type, 1);
        hit(blast, isNeighbor);
        Assert.Equal(destroyed, _cell.entity.isDestroyed());
    }

    [Fact]
    public void gemOnParquetReportsBothAndTakesOneHitATurn()
    {
        put(EntityTypes.GEM, 1);
        _cell.addModifier(new CellModifier { type = (int)PARQUET, hp = 2 });

        // Called directly, because hit would ready the cell again in between. Without that the
        // second blow does nothing, and the parquet goes from 2 to 1 only.
        _cell.tryToDamage(GemColors.RED, EntityExplosionTypes.COMBINATION, false);
        _cell.tryToDamage(GemColors.RED, EntityExplosionTypes.COMBINATION, false);

        Assert.Equal(["GEM", "PARQUET"], _reports);
        Assert.Equal(1, _cell.getModifierHitPoints(PARQUET));
    }

    [Fact]
    public void ballTakesItsLastHitsInOnePass()
    {
        put(EntityTypes.BALL, 2, hp: 2);

        // Other than with a gem, a blow that leaves the ball alive does not mark the cell as
        // damaged, so the next blow counts without the cell being readied again.
        _cell.tryToDamage(GemColors.NONE, EntityExplosionTypes.COMBINATION, false);
        Assert.False(_cell.isCellDamaged());
        _cell.tryToDamage(GemColors.NONE, EntityExplosionTypes.COMBINATION, false);

        Assert.True(_cell.entity.isDestroyed());
        Assert.Contains("BALL", _reports);
    }

    [Fact]
    public void brokenWindowDestroysItsTulip()
    {
        put(EntityTypes.TULIP, 0).addModifier(new EntityModifier { type = (int)EntityModifierTypes.WINDOW });
        hit(EntityExplosionTypes.COMBINATION, isNeighbor: true);
        // The window shields nothing here: the blow that breaks it also reaches the tulip, and the
        // window is reported first.
        Assert.Equal(["WINDOW", "TULIP", "NONE"], _reports);
    }

    [Fact]
    public void basketIsHitAsAWhole()
    {
        // The basket lies on four cells. Each has its own modifier with its own hit points, and
        // the shared list of coordinates ties them together.
        List<GridPosition> covered = [(0, 0), (1, 0), (0, 1), (1, 1)];
        foreach (var position in covered)
        {
            var part = _model.getCell(position)!;
            part.entity = null;
            part.connectedCellsCoord[BASKET] = covered;
            part.addModifier(new CellModifier { type = (int)BASKET, hp = 2 });
        }

        _cell.tryToDamage(GemColors.NONE, EntityExplosionTypes.COMBINATION, true);
        // The blow on (1,1) takes one point from all four parts but gives a single report, so the
        // goal is not counted four times.
        Assert.Equal(["CANDLE"], _reports);
        Assert.All(covered, position => Assert.Equal(1, _model.getCell(position).getModifierHitPoints(BASKET)));

        // Any covered cell can take the last hit; the whole basket then disappears.
        _model.getCell(0, 0)!.tryToDamage(GemColors.NONE, EntityExplosionTypes.BOMB, false);
        Assert.All(covered, position => Assert.False(_model.getCell(position).hasBasket()));
    }

    [Fact]
    public void hammerGoesThroughAGemToEveryFloor()
    {
        put(EntityTypes.GEM, 1);
        _cell.addModifier(new CellModifier { type = (int)PARQUET });
        _cell.addModifier(new CellModifier { type = (int)TILES });

        _cell.tryToDamageByHammer(HammerDamageType.GEM);

        // One blow of the hammer clears the gem and both floors, where an ordinary hit takes the
        // floors one at a time.
        Assert.Equal(["GEM", "PARQUET", "TILES"], _reports);
    }

    /// <summary>
    /// The wallpaper is broken first by an ordinary hit, so the cell already has a damage report
    /// behind it. The hammer must not repeat that one. Its two blows give NONE and WOOD_BOX for the
    /// box, but a single report for the flower box.
    /// </summary>
    [Theory]
    [InlineData(WOOD_BOX, HammerDamageType.MIDDLE_LAYER_MODIFIER, "WALLPAPER NONE WOOD_BOX")]
    [InlineData(FLOWER_BOX, HammerDamageType.FLOWER_BOX, "WALLPAPER FLOWER_BOX")]
    public void hammerReportsItsOwnBlowsOnly(CellModifierTypes type, HammerDamageType damageType, string reports)
    {
        _cell.addModifier(new CellModifier { type = (int)WALLPAPER });
        hit(EntityExplosionTypes.COMBINATION, isNeighbor: true);
        _cell.addModifier(new CellModifier { type = (int)type, hp = 2 });
        for (var blow = 0; blow < 2; blow++)
        {
            _cell.setCellReadyForDamage();
            _cell.tryToDamageByHammer(damageType);
        }

        Assert.Equal(reports, string.Join(' ', _reports));
        Assert.False(_cell.hasModifier(type));
    }

    /// <summary>
    /// The bonus itself is not reported in either case. Under a rainbow the blow goes on to the
    /// parquet, under a bomb it ends there.
    /// </summary>
    [Theory]
    [InlineData(BonusTypes.RAINBOW, "PARQUET")]
    [InlineData(BonusTypes.BOMB, "")]
    public void hammerGoesThroughARainbowOnly(BonusTypes bonus, string reports)
    {
        put(EntityTypes.BONUS, (int)bonus);
        _cell.addModifier(new CellModifier { type = (int)PARQUET });

        _cell.tryToDamageByHammer(HammerDamageType.BONUS);

        Assert.Equal(reports, string.Join(' ', _reports));
    }

    [Fact]
    public void aColouredWallKeepsHitsFromThePieUnderIt()
    {
        var pie = new CellModifier { type = (int)PIE };
        pie.setupSlices(4);
        _cell.addModifier(pie);
        _cell.addModifier(new CellModifier { type = (int)COLORED_WALL });

        // A red match would take the red slice of the pie, but the wall above it keeps the slice
        // and stays in place itself.
        _cell.tryToDamage(GemColors.RED, EntityExplosionTypes.COMBINATION, isNeighbor: true);

        Assert.Equal((true, true), (pie.hasSlice(GemColors.RED), _cell.hasColoredWall()));
    }

    [Fact]
    public void immunityOfACellEndsWithItsLastCall()
    {
        _cell.addModifier(new CellModifier { type = (int)PARQUET, hp = 3 });
        // The first call would protect the cell until 2 and the second, made at 0.5, until 1. The
        // last call wins although it ends earlier, so the blow at 0.5 is ignored and the one at 1
        // counts.
        _cell.setIgnoreDamageForAWhile(2);
        _model.clock.advance(0.5);
        _cell.setIgnoreDamageForAWhile(0.5f);
        hit(EntityExplosionTypes.BOMB, false);
        Assert.Empty(_reports);

        _model.clock.advance(0.5);
        hit(EntityExplosionTypes.BOMB, false);
        Assert.Equal(["PARQUET"], _reports);
    }

    [Fact]
    public void blocksOfSeveralActorsAreNeverAddedUp()
    {
        // Both are made from the same cell and must still be told apart, as each has a block and
        // an end of its own.
        var (one, other) = (new CellBlockInitiatorInfo(_cell), new CellBlockInitiatorInfo(_cell));
        _cell.blockCellForAWhile(one, BlockPurpose.FALLING, 0.5f);
        _cell.blockCellForAWhile(other, BlockPurpose.FALLING | BlockPurpose.SWITCHING, 1);
        // Falling and switching are blocked, but that does not amount to a block for all purposes.
        Assert.False(_cell.getBlockStatus(BlockPurpose.ALL));

        // The first block is over while the second still holds the cell. Added up, the two would
        // last until 1.5, yet at 1 the cell is free.
        _model.clock.advance(0.5);
        Assert.False(_cell.getCellBlockInfo(one).getBlockStatus(BlockPurpose.FALLING));
        Assert.True(_cell.getBlockStatus(BlockPurpose.FALLING));

        _model.clock.advance(0.5);
        Assert.False(_cell.getBlockStatus(BlockPurpose.FALLING));
        // Blocks that have run out still list their initiators, in the order in which they
        // blocked.
        Assert.Equal([one, other], _cell.cellBlockController!.getCellBlockInitiators(_cell));
    }

    /// <summary>
    /// Replaces whatever piece the middle cell held and returns the new one, so that a test can
    /// cover it or read its hit points.
    /// </summary>
    private Entity put(EntityTypes type, int subtype, int hp = 1)
    {
        var entity = FieldSketch.piece(_model, type, subtype, hp);
        _cell.entity = entity;
        return entity;
    }

    /// <summary>
    /// Readies the cell before every blow, so each one counts as a new turn. The blows have no
    /// colour; tests that need one call tryToDamage directly.
    /// </summary>
    private void hit(EntityExplosionTypes blast, bool isNeighbor, int times = 1)
    {
        for (; times > 0; times--)
        {
            _cell.setCellReadyForDamage();
            _cell.tryToDamage(GemColors.NONE, blast, isNeighbor);
        }
    }
}
