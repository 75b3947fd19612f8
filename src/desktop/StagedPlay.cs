using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Matching.Hints;
using Velmora.Game.Match3.Model;

namespace Velmora.Desktop;

/// <summary>Makes things happen on the field that a player would wait long for. Only for games whose progress is thrown away.</summary>
public sealed class StagedPlay(LevelController level)
{
    private const int MOVES = 99, ENDLESS = 999;
    private const float TURN_BEGINS = 0.3f;

    public bool isAtRest =>
        level.isFullyGenerated && level.levelModel.isGameFieldStable() && level.commandFlowController.isWaitingUserInput();

    private Cell middle => level.levelModel.getCell((level.levelModel.levelSize.x / 2, level.levelModel.levelSize.y / 2))!;

    private Cell beside => level.levelModel.getCell(middle.positionInModel - (1, 0))!;

    /// <summary>Waits for the end of a turn, also of one that has only just been asked for.</summary>
    public async Task rest()
    {
        await Delay.seconds(TURN_BEGINS);
        await Delay.until(() => isAtRest);
    }

    /// <summary>Whatever goes off from now on, the level is neither won nor lost by it.</summary>
    public void prolong()
    {
        foreach (var goal in level.levelModel.targets!.levelTargets.Values)
            goal.limitCount = ENDLESS;
        level.levelHistory.setMovesCount(MOVES);
    }

    /// <summary>Makes the first move that there is.</summary>
    public void swap()
    {
        var move = level.commandRunner.getCommand<SearchMatchesCommand>().findAllPossibleCombinations()[0];
        level.commandFlowController.switchEntities(level.levelModel.getCell(move.getSwitchPosition())!,
            level.levelModel.getCell(move.getSwitchDestinationPosition()));
    }

    /// <summary>Puts a bonus in the middle of the field and, if wanted, another beside it.</summary>
    public async Task place(BonusTypes bonus, BonusTypes partner = BonusTypes.NONE)
    {
        level.entityPool.tryToModifyCellEntityAsBonus(middle, (int)bonus);
        if (partner != BonusTypes.NONE)
            level.entityPool.tryToModifyCellEntityAsBonus(beside, (int)partner);
        await Delay.until(() => isAtRest && !middle.getBlockStatus(BlockPurpose.SWITCHING));
    }

    /// <summary>Sets off what was placed: by a tap, or by a swap with the piece beside it.</summary>
    public void fire(bool isSwapped) => level.commandFlowController.switchEntities(isSwapped ? beside : middle, isSwapped ? middle : null);

    /// <summary>Reaches all goals with the next move, and leaves so many moves over.</summary>
    public void win(int movesLeft)
    {
        foreach (var goal in level.levelModel.targets!.levelTargets.Values)
            goal.limitCount = goal.currentCount;
        level.levelHistory.setMovesCount(movesLeft + 1);
        swap();
    }
}
