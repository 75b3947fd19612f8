using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Elements.Generators;

/// <summary>What one spawner puts into its own cell: plain gems, and after each period a crystal.</summary>
public sealed class SpawnerComponent
{
    private int _defaultPeriod;
    private int _currentPeriod;

    public SpawnerComponent(SpawnerDropSettings settings) => setup(settings);

    public SpawnerTypes type { get; private set; }

    public void setup(SpawnerDropSettings settings) => (_defaultPeriod, type, _currentPeriod) = (settings.period, settings.type, 0);

    /// <summary>The next piece, in no cell yet.</summary>
    public Entity drop(EntityCreatorAndPool pool)
    {
        var piece = pool.createEntity(null, EntityTypes.GEM, (int)GemColors.NONE);
        if (++_currentPeriod != _defaultPeriod)
            return piece;
        _currentPeriod = 0;
        if (type == SpawnerTypes.CRYSTAL)
            pool.modifyEntityTo(piece, EntityTypes.CRYSTAL, 1);
        return piece;
    }
}
