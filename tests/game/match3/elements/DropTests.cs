/*
 * Checks that nothing sent out by a broken bottle, jar or bird house gets lost, doubled or put on
 * a wrong cell. Most tests draw a small field, let the holder feel a red match through
 * matchBeside, wake the turn loop and let time pass until the field rests, then count what has
 * landed. Some step in while the drops are under way and take their target gems away. One drives
 * Deliveries directly, to control the moment of arrival.
 */
using Velmora.Game.Match3.Elements;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Tests.Game.Match3.Model;
using Velmora.Tools.Levels;
using Xunit;
using static Velmora.Game.Match3.Model.CellModifierTypes;

namespace Velmora.Tests.Game.Match3.Elements;

/// <summary>What bottles, jars and bird houses send to the field. The gems stand in columns of their own, so that none matches.</summary>
public class DropTests
{
    [Fact]
    public void aBottleTurnsOnlyPlainGemsAndWhatFindsNoneWaitsForOne()
    {
        var level = new DrawnLevel("remove BOTTLE", "LR(b,v,g) - c - Y~ - ZB9(1x1)G - h - B");
        level.matchBeside(0, 0, GemColors.RED);
        level[0, 0].addModifier(new CellModifier { type = (int)PENCIL });

        level.wake();
        level.run(2);
        // The last column still holds its gem and the level isn't at rest, so a drop under way has
        // to count as unrest. Otherwise rest could return before it lands.
        Assert.True(level[10, 0].hasGem());
        Assert.False(level.isAtRest);
        level.rest();
        Assert.Equal([". # Y G h b"], FieldSketch.draw(level.model));

        // The rocket found no plain gem, as the only one went to the first bonus. Taking the ice
        // off makes this gem plain, and the waiting rocket must then take it.
        level[4, 0].entity!.damageModifier(EntityModifierTypes.ICE);
        level.wake();
        level.rest();
        Assert.True(level[4, 0].hasBonusOfType(BonusTypes.ROCKET_V));
    }

    [Fact]
    public void ofSeveralBonusesForOneReleaseABottleLetsOutOne()
    {
        var level = new DrawnLevel("", "LR(b|r|g,h) - R Y B G - v");
        level.matchBeside(0, 0, GemColors.RED);

        level.wake();
        level.run(1.4);
        // So the blast that has broken the bottle doesn't set them off.
        Assert.Equal(2, level.count(cell => cell.hasBonus() && cell.entity!.behaveComponent.isImmuneForDamage));
        level.rest();

        // One bonus for the release with three choices, the rocket of the other release, and the
        // one drawn at the end make 3. Letting out all the choices would give 5.
        Assert.Equal((3, 1), (level.count(cell => cell.hasBonus()), level.count(cell => cell.hasBonusOfType(BonusTypes.ROCKET_H))));
    }

    [Theory]
    [InlineData("2c3", "c3")]
    [InlineData("2n2", "n2")]
    [InlineData("2b", "b")]
    [InlineData("2P", "P")]
    [InlineData("2~2", "R~2")]
    [InlineData("2a5", "a5")]
    [InlineData("2i2", "i2")]
    [InlineData("2q3", "q.3")]
    public void aJarServesTheMarkedCellsFirst(string drop, string becomes)
    {
        // Two drops meet two marked and two unmarked red gems, so the unmarked ones must stay as
        // they are. The expected text is used as a pattern: in "q.3" the dot accepts any one
        // character.
        var level = new DrawnLevel("", $"JR({drop}) - ,R - R - ,R - R - h");
        level.matchBeside(0, 0, GemColors.RED);

        level.wake();
        level.rest();

        Assert.Matches($"- +,{becomes} +- +R +- +,{becomes} +- +R ", LevelDrawing.drawField(level.model));
    }

    [Fact]
    public void whatAWaveOverTheWholeFieldSetsFreeIsNotLost()
    {
        var level = new DrawnLevel("collect INGREDIENT_2 9", "D . . . H .", "JR(3n3) . . . . .", "h . . . . .", "! ! ! ! ! !");
        level.matchBeside(0, 0, GemColors.RED);

        level.wake();
        level.rest();

        Assert.Equal((3, 3), (level.count(cell => cell.hasNut()),
            level.count(cell => cell.hasIngredientOfType(IngredientTypes.INGREDIENT_2))));
    }

    [Fact]
    public void housesThatBreakTogetherSendTheirBirdsToDifferentCellsAndTheMarkedOnesFirst()
    {
        var level = new DrawnLevel("", "H . H . ;R Y ;B G", ". . . . Y B G ;R", "- - - - B R ;Y h");
        level.matchBeside(1, 1, GemColors.RED);
        level.matchBeside(2, 0, GemColors.RED);

        level.run(2);

        // Each house holds 3 birds, and both are hit before any time passes. Two birds on one cell
        // would bring the count below 6, and 4 is the number of marked cells.
        Assert.Equal((6, 4), (level.count(cell => cell.hasIngredient()),
            level.count(cell => cell.hasIngredient() && cell.hasModifier(BIRD_HOUSE_TS))));
    }

    [Fact]
    public void aBirdWhoseGemIsGoneTakesTheNextThatComesThere()
    {
        var level = new DrawnLevel("", "H . - R - h", ". . - - - -");
        level.matchBeside(0, 0, GemColors.RED);
        level[3, 0].destroyEntity();

        level.wake();
        level.rest();

        Assert.True(level[3, 0].hasIngredient());
    }

    /// <summary>A goal may ask for all that the jar and the house hold.</summary>
    [Theory]
    [InlineData(EntityTypes.NONE)]
    [InlineData(EntityTypes.BONUS)]
    public void whatFindsItsGemGoneComesToAnother(EntityTypes became)
    {
        var level = new DrawnLevel("collect INGREDIENT_2 9", "H . R Y B G R h", ". . Y B G R Y B", "JR(3n3) - - - - - - -");
        level.matchBeside(0, 0, GemColors.RED);
        level.matchBeside(0, 2, GemColors.RED);
        level.wake();
        level.run(0.15);

        // No bottle stands here, so these two initiators must cover the targets of both the jar
        // and the house: 3 + 3 = 6 different cells. ToList fixes them before the loop changes what
        // the condition looks at.
        var targets = level.model.getAllCells().Where(static cell => cell.hasGem() && cell.cellBlockController!.getCellBlockInitiators(cell)
            .Any(static who => who.initiatorType is CellBlockInitiatorInfo.BlockedBy.BirdHouse or CellBlockInitiatorInfo.BlockedBy.Bottle))
            .ToList();
        Assert.Equal(6, targets.Count);
        foreach (var cell in targets)
            if (became == EntityTypes.NONE)
                cell.destroyEntity();
            else
                level.controller.entityPool.modifyEntity(cell.entity!, became, (int)BonusTypes.ROCKET_H);
        level.rest();

        // Some have come down already.
        Assert.Equal((3, 3), (level.count(cell => cell.hasNut()), level.count(cell => cell.hasIngredient()) + level.goal.currentCount));
        // The six targets turned into rockets must survive beside the drawn one, 6 + 1 = 7, so no
        // drop may replace a bonus. With destroyed gems only the drawn one is left.
        Assert.Equal(became == EntityTypes.BONUS ? 7 : 1, level.count(cell => cell.hasBonus()));
    }

    /// <summary>No other gem comes into the cell under the box. What a blast has destroyed lies there until the next step.</summary>
    [Theory]
    [InlineData(0.02f)]
    [InlineData(0.2f)]
    public void whatFindsItsGemGoneForGoodFliesOn(float secondsBefore)
    {
        var level = new DrawnLevel("", "R - # - h", "- - Y - -");
        var gifts = new Deliveries(level.model, CellBlockInitiatorInfo.BlockedBy.Bottle, NONE, static (_, _) => 0.5f);
        gifts.launch(level[0, 0], level[2, 1], cell => level.controller.entityPool.tryToModifyCellEntity(cell, EntityTypes.NUT, 1));
        level.wake();

        // The flight takes 0.5 seconds. With 0.02 the gem goes at 0.48 and the clock reaches 0.51,
        // past the arrival and before any step has cleared the cell; with 0.2 the clock stops at
        // 0.33, in mid-flight.
        level.model.clock.advance(0.5f - secondsBefore);
        level[2, 1].destroyEntity();
        level.model.clock.advance(0.03f);
        level.rest();

        Assert.True(level[0, 0].hasNut());
    }

    [Fact]
    public void threeBirdsComeWhereABlastHasLeftRoomForOne()
    {
        var level = new DrawnLevel("collect INGREDIENT_2 9", "H . h", ". . Y", "n n n");
        level.matchBeside(0, 0, GemColors.RED);

        level.wake();
        level.rest();

        // The drawing has a single gem, so at least two of the three birds depend on gems that
        // come in later.
        Assert.Equal(3, level.count(cell => cell.hasIngredient()));
    }
}
