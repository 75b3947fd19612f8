using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Elements.BirdHouses;

/// <summary>A broken bird house sends its birds to plain gems, to those on marked cells first.</summary>
public sealed class DestroyBirdHouseCommand : BaseCommand
{
    public const int MAX_BIRDS_COUNT = 3;

    private const float RETRY_TIME = 1;

    /// <summary>For so many tries the turn waits for the birds: it may be the last, and they may be its goal.</summary>
    private const int TRIES_WITHIN_TURN = 4;

    private BirdSpawner _birdSpawner = null!;

    public override void initialize(ILevelController controller)
    {
        name = "DESTROY_BIRD_HOUSE";
        base.initialize(controller);
        _birdSpawner = new BirdSpawner(controller);
    }

    protected override void executeExt(object? data, Success success)
    {
        placeBirdsWhenReady(((BirdHouseDestroyCommandData)data!).cell, 0);
        success(null);
    }

    private void placeBirdsWhenReady(Cell startCell, int tries)
    {
        var model = startCell.levelModel;
        var targets = Landings.chooseCells(model, CellModifierTypes.BIRD_HOUSE_TS, MAX_BIRDS_COUNT);
        foreach (var target in targets)
            _birdSpawner.spawn(startCell, target);
        if (targets.Count > 0)
            return;
        var held = tries < TRIES_WITHIN_TURN ? 1 : 0;
        model.activeBonusCounter += held;
        model.clock.after(RETRY_TIME, () =>
        {
            model.activeBonusCounter -= held;
            placeBirdsWhenReady(startCell, tries + 1);
        });
    }
}
