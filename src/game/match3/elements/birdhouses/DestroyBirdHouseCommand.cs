using Velmora.Game.Match3.Engine;

namespace Velmora.Game.Match3.Elements.BirdHouses;

/// <summary>A broken bird house sends its birds to plain gems, to those on marked cells first.</summary>
public sealed class DestroyBirdHouseCommand : FieldCommand<BirdHouseDestroyCommandData, Nothing>
{
    public const int MAX_BIRDS_COUNT = 3;

    private BirdSpawner _birdSpawner = null!;

    public override void initialize(ILevelController controller)
    {
        name = "DESTROY_BIRD_HOUSE";
        base.initialize(controller);
        _birdSpawner = new BirdSpawner(controller);
    }

    /// <summary>
    /// The match that broke the house may not be the last of its step, and no bird should choose a gem that is about to go.
    /// </summary>
    protected override void executeExt(BirdHouseDestroyCommandData destroyed, Success success)
    {
        var house = destroyed.cell;
        house.levelModel.clock.after(0, () => _birdSpawner.spawn(house, MAX_BIRDS_COUNT));
        success(default);
    }
}
