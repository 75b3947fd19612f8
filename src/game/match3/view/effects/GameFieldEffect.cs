using Velmora.Engine;

namespace Velmora.Game.Match3.View.Effects;

/// <summary>One burst on the field. It plays when it is switched on, and goes back to its pool by itself.</summary>
public sealed class GameFieldEffect : Component
{
    private float _left;

    /// <summary>Seconds that it is seen; 0 for what is taken back by whoever took it.</summary>
    [Field] public float lifetime { get; private set; } = 1;

    /// <summary>The pool to which it belongs, and its name there.</summary>
    public (EffectsPool pool, string name) home { get; internal set; }

    /// <summary>Takes it off the field now.</summary>
    public void release() => home.pool.returnEffectToPool(home.name, this);

    protected override void onEnabled() => _left = lifetime;

    protected override void onFrame()
    {
        if (lifetime <= 0)
            return;
        _left -= World.current.clock.deltaTime;
        if (_left <= 0)
            release();
    }
}
