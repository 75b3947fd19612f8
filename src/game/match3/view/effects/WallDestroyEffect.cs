/*
 * Shows the breaking of a wall with a template picked by its side, which must be set before
 * simpleApplyEffect reads it.
 */
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Effects;

/// <summary>A wall breaks. The piece beside it has no part in that.</summary>
public sealed class WallDestroyEffect : GameFieldEffect
{
    private const float LIFETIME = 2;

    public Directions side { get; set; }

    /// <summary>
    /// LEFT and RIGHT give the vertical template; every other value falls through to the horizontal
    /// one.
    /// </summary>
    public string effectName => side is Directions.LEFT or Directions.RIGHT ? "wall_vert_destroy_eff" : "wall_horiz_destroy_eff";

    public override void initialize(Transform? parent = null)
    {
        ignoreChangeAnimatorState = true;
        globalEffectLifetime = LIFETIME;
    }

    public override void simpleApplyEffect()
    {
        showTemplate(effectName);
        base.simpleApplyEffect();
    }
}
