using System.Numerics;
using static Velmora.Game.Core.Constants.ApplicationConstants;

namespace Velmora.Game.Match3.View.Flights;

/// <summary>Keeps the trains of lights that announce a bonus.</summary>
public sealed class FlyTargetViewFakeBonusHelper : Component
{
    private const int TRAINS = 15;

    private FlightPool<FlyFakeBonus> _flyEntitiesToBonus = null!;

    public void init()
    {
        _flyEntitiesToBonus = new FlightPool<FlyFakeBonus>(Resources.load<SceneObject>(TEMPLATE_EFFECTS_PATH + "fake_bonus")!, transform);
        _flyEntitiesToBonus.prepare(TRAINS);
    }

    /// <summary>They are only an ornament: while all are out, there is none.</summary>
    public void show(Vector3 startPosition, Vector3 endPosition)
    {
        if (sceneObject.isActive)
            _flyEntitiesToBonus.findResting()?.show(startPosition, endPosition);
    }
}
