/*
 * Checks the command that finds matches, removes their pieces or turns them into a bonus, and hits
 * what stands beside them. Tests sketch a field, prepare ice, boxes, goals or a swap, call run and
 * compare the drawing, in which a lowercase letter is a bonus and '.' an empty cell. Nothing falls
 * here, so gaps stay open and show exactly what the match did. Swaps, counters and blocks live in
 * the level, and some tests run the command repeatedly on the same one.
 */
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Matching;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;
using Velmora.Tests.Game.Match3.Model;
using Xunit;

namespace Velmora.Tests.Game.Match3.Matching;

public class ConvertAndExplodeTests
{
    /// <summary>
    /// Three in a line just go. Four make v when they lie and h when they stand, five make r, a
    /// square makes g and two crossing lines make b. Without a swap the bonus of four takes the
    /// second cell and that of five the middle one.
    /// </summary>
    [Theory]
    [InlineData("RRRB/YGYG", "...B/YGYG")]
    [InlineData("RRRR/YGYG", ".v../YGYG")]
    [InlineData("R/R/R/R", "./h/./.")]
    [InlineData("RRRRR", "..r..")]
    [InlineData("RRB/RRY", "g.B/..Y")]
    [InlineData("RRR/BRB/YRY", ".b./B.B/Y.Y")]
    public void matchesGoOrBecomeABonus(string before, string after)
    {
        var level = new FieldOnlyLevel(FieldSketch.build(before.Split('/')));

        run(level);

        Assert.Equal(after.Split('/'), FieldSketch.draw(level.levelModel));
    }

    /// <summary>
    /// Cell 4 holds B and is not part of the match, so the bonus goes to cell 3 in whichever order
    /// the two were swapped. When both cells belong to the match, as 0 and 3 do, the destination
    /// wins.
    /// </summary>
    [Theory]
    [InlineData(3, 4, "...v")]
    [InlineData(4, 3, "...v")]
    [InlineData(0, 3, "...v")]
    public void theBonusStandsWhereThePlayerSwapped(int from, int to, string after)
    {
        var level = new FieldOnlyLevel(FieldSketch.build("RRRRB"));
        var (start, destination) = (level.levelModel.getCell(from, 0)!, level.levelModel.getCell(to, 0)!);
        level.levelHistory.switchHistory.addSwitchPair(start, destination);

        run(level);

        Assert.Equal([after + "B"], FieldSketch.draw(level.levelModel));
        // The swap is used up once the bonus has been placed, so it cannot draw a later one to
        // itself.
        Assert.Empty(level.levelHistory.switchHistory.getSwitchPairs());
    }

    /// <summary>
    /// Each run takes one layer off, and the run that breaks the last one also turns pieces into
    /// bonuses. One layer thus gives vv.. after a single run, and two layers give vvv. after two.
    /// </summary>
    [Theory]
    [InlineData(1, 2)]
    [InlineData(2, 3)]
    public void aMatchUnderIceMakesABonusMoreForEachTimeItForms(int layers, int bonuses)
    {
        var level = new FieldOnlyLevel(FieldSketch.build("RRRRB"));
        foreach (var cell in level.levelModel.getAllCells())
            cell.entity!.addModifier(new EntityModifier { type = (int)EntityModifierTypes.ICE, hp = layers });

        for (var i = 0; i < layers; i++)
        {
            Assert.Equal(["RRRRB"], FieldSketch.draw(level.levelModel));
            run(level);
            // Cells that were just hit take no further damage until this is called, so without it
            // the next run would not reach the ice.
            level.levelModel.setCellsReadyForDamage();
        }

        Assert.Equal([new string('v', bonuses).PadRight(4, '.') + "B"], FieldSketch.draw(level.levelModel));
    }

    [Fact]
    public void aMatchUnderIceIsKnownAgainWhereverItsBonusWouldStand()
    {
        var level = new FieldOnlyLevel(FieldSketch.build("RRBRG"));
        foreach (var cell in level.levelModel.getAllCells())
            cell.entity!.addModifier(new EntityModifier { type = (int)EntityModifierTypes.ICE, hp = 2 });
        // B still parts the reds, so this run finds no match and leaves both layers of ice whole.
        run(level);
        // The piece that has just come draws the bonus to itself, but only the first time.
        level.levelModel.getCell(2, 0)!.entity!.subtype = (int)GemColors.RED;

        for (var i = 0; i < 2; i++)
        {
            run(level);
            level.levelModel.setCellsReadyForDamage();
        }

        // Two layers give three bonuses, as in the test above, though the place of the bonus
        // changes between the runs.
        Assert.Equal(["vvv.G"], FieldSketch.draw(level.levelModel));
    }

    /// <summary>
    /// A piece that becomes a bonus, or goes, without having been hit itself counts for nothing. Given are its goal, itself, and for each
    /// cell the layers of ice, or an x where another blast has just struck.
    /// </summary>
    [Theory]
    [InlineData(Target.CollectTypes.MULTICOLOR_GEM, EntityTypes.GEM, GemColors.MULTICOLOR, " 1  ", "v*..")]
    [InlineData(Target.CollectTypes.MULTICOLOR_GEM, EntityTypes.GEM, GemColors.MULTICOLOR, "1111", "v*v.")]
    [InlineData(Target.CollectTypes.MULTICOLOR_GEM, EntityTypes.GEM, GemColors.MULTICOLOR, " x  ", "v*..")]
    [InlineData(Target.CollectTypes.MULTICOLOR_GEM, EntityTypes.GEM, GemColors.MULTICOLOR, "2x22", "R*RR")]
    [InlineData(Target.CollectTypes.BALL, EntityTypes.BALL, GemColors.RED, "1111", "v#v.")]
    [InlineData(Target.CollectTypes.RED_GEM, EntityTypes.GEM, GemColors.MULTICOLOR, " 1  ", ".v..")]
    public void aMatchLeavesWhatAGoalNeedsWhereItDoesNotCount(
        Target.CollectTypes goal, EntityTypes type, GemColors color, string cells, string after)
    {
        var model = FieldSketch.build("RRRR");
        // The targets have to exist before the run, since they decide whether the special piece in
        // cell 1 is spared. In the last row the goal is red gems, so the multicolour gem is not
        // needed and becomes the bonus.
        model.targets = new LevelTargets(model);
        model.targets.setTargetDataByType(model.targets.createTargetByType(Target.Types.COLLECT, (int)goal), 9, 0, 6);
        model.getCell(1, 0)!.entity = FieldSketch.piece(model, type, (int)color, 1);
        // An x marks the cell as already hit, a digit gives the layers of ice, so '2' becomes hp
        // 2, and a blank leaves the cell alone.
        for (var x = 0; x < cells.Length; x++)
            if (cells[x] == 'x')
                model.getCell(x, 0)!.setCellDamaged();
            else if (cells[x] != ' ')
                model.getCell(x, 0)!.entity!.addModifier(new EntityModifier { type = (int)EntityModifierTypes.ICE, hp = cells[x] - '0' });

        run(new FieldOnlyLevel(model));

        Assert.Equal([after], FieldSketch.draw(model));
    }

    /// <summary>
    /// The bonus would stand in cell 1, but the ball there has more than one hit left and stays, so
    /// the bonus moves to cell 0.
    /// </summary>
    [Fact]
    public void theBonusMovesOnFromAPieceThatCannotHoldIt()
    {
        var level = new FieldOnlyLevel(FieldSketch.build("RRRRB"));
        level.levelModel.getCell(1, 0)!.entity = FieldSketch.piece(level.levelModel, EntityTypes.BALL, (int)GemColors.RED, 3);

        run(level);

        Assert.Equal(["v#..B"], FieldSketch.draw(level.levelModel));
    }

    [Fact]
    public void ballsThatStayMakeNoBonus()
    {
        var level = new FieldOnlyLevel(FieldSketch.build("RRRR"));
        foreach (var cell in level.levelModel.getAllCells())
            cell.entity = FieldSketch.piece(level.levelModel, EntityTypes.BALL, (int)GemColors.RED, 3);

        run(level);

        Assert.Equal(["####"], FieldSketch.draw(level.levelModel));
        // The match still counts, and as one without a bonus, though four pieces lie in line.
        Assert.Equal(1, level.matchesThreeInRow);
    }

    /// <summary>
    /// The three reds beside the rainbow match, yet the pair stays in the history, unlike after a
    /// swap that placed a bonus.
    /// </summary>
    [Fact]
    public void aRainbowStillKnowsWhatItWasSwappedWith()
    {
        var level = new FieldOnlyLevel(FieldSketch.build("rRRR"));
        level.levelHistory.switchHistory.addSwitchPair(level.levelModel.getCell(0, 0)!, level.levelModel.getCell(1, 0)!);

        run(level);

        Assert.Single(level.levelHistory.switchHistory.getSwitchPairs());
    }

    [Fact]
    public void aMatchOpensOnlyTheBoxesOfItsColour()
    {
        var model = FieldSketch.build("RRRR", "....");
        var boxes = new[] { GemColors.RED, GemColors.BLUE }.Select(color =>
            new CellModifier { type = (int)CellModifierTypes.COLORED_WOOD_BOX, color = color, hp = 2 }).ToList();
        for (var x = 0; x < boxes.Count; x++)
            model.getCell(x, 1)!.addModifier(boxes[x]);

        run(new FieldOnlyLevel(model));

        // Both boxes touch the match, but only the red one loses a layer.
        Assert.Equal([1, 2], boxes.Select(box => box.hp));
    }

    [Fact]
    public void whatStandsBesideAMatchIsHitOnceUnlessAWallProtectsIt()
    {
        var model = FieldSketch.build("RRR", "...");
        var level = new FieldOnlyLevel(model);
        foreach (var x in new[] { 0, 1 })
            model.getCell(x, 1)!.addModifier(new CellModifier { type = (int)CellModifierTypes.WOOD_BOX, hp = 3 });
        model.getCell(1, 1)!.initCellWalls(Directions.UP);

        run(level);

        // The open box loses a single layer; the one with a wall on its upper side keeps all
        // three.
        Assert.Equal((2, 3), (boxAt(0), boxAt(1)));

        int boxAt(int x) => model.getCell(x, 1)!.getModifierByType(CellModifierTypes.WOOD_BOX)!.hp;
    }

    [Fact]
    public void countsTheMatchesAndHoldsTheirCellsForAMoment()
    {
        var level = new FieldOnlyLevel(FieldSketch.build("RRRB", "GGGG"));
        var command = level.command<PConvertAndExplodeCommand>();
        var assembled = new List<(BonusTypes, int)>();
        command.onCombinationAssembled += (combination, count) => assembled.Add((combination.type, count));

        // The command is executed directly because run would advance the clock past the moment in
        // which the cells are held.
        command.execute(null, null);

        // The number passed along is the running count of matches, so the second match reports 2.
        // Only the plain line of three adds to matchesThreeInRow.
        Assert.Equal([(BonusTypes.ROCKET_V, 1), (BonusTypes.SIMPLE, 2)], assembled);
        Assert.Equal((2, 1), (level.matchesInARow, level.matchesThreeInRow));
        var cell = level.levelModel.getCell(0, 0)!;
        Assert.True(cell.getBlockStatus(BlockPurpose.FALLING));
        level.levelModel.clock.advance(0.21);
        Assert.False(cell.getBlockStatus(BlockPurpose.FALLING));
    }

    [Fact]
    public void aFreshBonusIsSparedForAWhile()
    {
        var level = new FieldOnlyLevel(FieldSketch.build("RRRR"));

        run(level);

        var bonus = level.levelModel.getCell(1, 0)!.entity!;
        Assert.True(bonus.behaveComponent.isImmuneForDamage);
        // Half a second has already passed inside run, so the protection ends at the latest 2.11
        // seconds after the match.
        level.levelModel.clock.advance(1.61);
        Assert.False(bonus.behaveComponent.isImmuneForDamage);
    }

    private static void run(FieldOnlyLevel level)
    {
        // The command is added once and then reused, so repeated runs on a level go through the
        // same object.
        if (!level.commandRunner.hasCommand(CommandTypes.P_CONVERT_AND_EXPLODE))
            level.commandRunner.addCommand(CommandKinds.P_CONVERT_AND_EXPLODE, new PConvertAndExplodeCommand());
        level.commandRunner.runCommand(CommandKinds.P_CONVERT_AND_EXPLODE);
        // Half a second is longer than the 0.21 seconds after which the matched cells are free
        // again.
        level.levelModel.clock.advance(0.5);
    }
}
