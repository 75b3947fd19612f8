using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Matching;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Elements.Chests;

/// <summary>Turns the keys that lie on chests, and notes what the chests held.</summary>
public sealed class ChestOpener : BaseComponent
{
    private ILevelController _controller = null!;
    private ICombinationFinder _finder = null!;

    public override void initialize(ILevelController controller)
    {
        base.initialize(controller);
        (_controller, _finder) = (controller, new KeyChestCombinationFinder(controller));
    }

    public void openChests()
    {
        foreach (var pair in _finder.findCombinations())
        {
            model.fieldAnalyst.setGameFieldReadyToFill(false);
            // Both or neither: a key must not be lost to a chest that can take no hit just now.
            if (pair.cells.Exists(static cell => cell.isCellDamaged() || cell.isIgnoreDamage()))
                continue;
            if (pair.cells[1].getModifierByType(CellModifierTypes.CHEST)!.chestRewardId is { } reward and not 0)
                noteReward(reward);
            foreach (var cell in pair.cells)
                cell.tryToDamage(GemColors.NONE, EntityExplosionTypes.KEY_CHEST, false);
        }
    }

    private void noteReward(int rewardId)
    {
        _controller.levelHistory.chestRewards.Add(rewardId);
        // The win has promised those that were open by then; the rest of its move and its fireworks may open more.
        if (_controller.isWinPending)
            _controller.surroundings.promiseChest(model.levelId, rewardId);
    }
}
