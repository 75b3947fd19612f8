using System.Buffers;
using System.Numerics;

namespace Velmora.Engine;

/// <summary>Throws out many small pictures that move, turn and fade by themselves. Starts anew whenever it is switched on.</summary>
public sealed class ParticleEffect : Drawable
{
    private Particle[] _particles = [];
    private int _count;
    private float _time;
    private float _owed;
    private Vector2 _lastPlace;
    private Rect _bounds;
    private bool _isPlaying;

    /// <summary>The pictures, one picked for each particle.</summary>
    [Field] public List<Sprite> sprites { get; set; } = [];

    /// <summary>Seconds during which new particles come.</summary>
    [Field] public float duration { get; set; } = 1;

    /// <summary>Seconds before it begins.</summary>
    [Field] public float delay { get; set; }

    /// <summary>Whether it begins again at the end.</summary>
    [Field] public bool loops { get; set; }

    /// <summary>Whether it starts by itself when it is switched on.</summary>
    [Field] public bool playsWhenEnabled { get; set; } = true;

    /// <summary>New particles each second.</summary>
    [Field] public float rate { get; set; }

    /// <summary>New particles for each world unit that the effect itself moves: for trails.</summary>
    [Field] public float ratePerUnit { get; set; }

    /// <summary>Particles that come at once.</summary>
    [Field] public List<ParticleBurst> bursts { get; set; } = [];

    /// <summary>The most that live at a time.</summary>
    [Field] public int mostParticles { get; set; } = 200;

    /// <summary>Seconds that a particle lives.</summary>
    [Field] public Between life { get; set; } = new(1);

    /// <summary>Units a second at the start.</summary>
    [Field] public Between speed { get; set; } = new(1);

    /// <summary>Height in units at the start.</summary>
    [Field] public Between size { get; set; } = new(0.3f);

    /// <summary>Degrees that a particle is turned at the start.</summary>
    [Field] public Between startRotation { get; set; }

    /// <summary>Degrees that a particle turns each second.</summary>
    [Field] public Between spin { get; set; }

    /// <summary>The tint of new particles; those that fly already keep theirs.</summary>
    [Field] public Color startColor { get; set; } = Color.white;

    /// <summary>When there are any, each new particle gets one of them on top of the start colour.</summary>
    [Field] public List<Color> startColors { get; set; } = [];

    /// <summary>Where particles begin.</summary>
    [Field] public ParticleShape shape { get; set; }

    /// <summary>Width and height of the shape in units.</summary>
    [Field] public Vector2 shapeSize { get; set; }

    /// <summary>Degrees of the way that particles take from a box: 0 to the right, 90 up.</summary>
    [Field] public float direction { get; set; } = 90;

    /// <summary>By how many degrees in all their ways differ; 360 goes everywhere.</summary>
    [Field] public float spread { get; set; }

    /// <summary>Units a second, each second, that pull down.</summary>
    [Field] public float gravity { get; set; }

    /// <summary>The share of its speed that a particle loses each second, roughly.</summary>
    [Field] public float drag { get; set; }

    /// <summary>Size over a life of 0 to 1, as a share of the start size.</summary>
    [Field] public Curve? sizeOverLife { get; set; }

    /// <summary>Alpha over a life of 0 to 1.</summary>
    [Field] public Curve? alphaOverLife { get; set; }

    /// <summary>Colours through which a particle goes in its life.</summary>
    [Field] public List<Color> colorsOverLife { get; set; } = [];

    /// <summary>How it meets what is drawn already.</summary>
    [Field] public BlendMode blendMode { get; set; }

    /// <summary>Whether particles point the way they fly.</summary>
    [Field] public bool facesMotion { get; set; }

    /// <summary>Whether particles move along with the effect instead of staying where they are in the world.</summary>
    [Field] public bool isLocal { get; set; }

    /// <summary>Seconds until the last particle of one run is gone.</summary>
    public float fullDuration => delay + duration + life.max;

    /// <summary>Whether particles live or are still to come.</summary>
    public bool isAlive => _isPlaying || _count > 0;

    /// <summary>How many particles live.</summary>
    public int particleCount => _count;

    internal override IEnumerable<Sprite?> pictures => sprites;

    /// <inheritdoc/>
    public override Rect localBounds => new(-shapeSize.X / 2, -shapeSize.Y / 2, shapeSize.X, shapeSize.Y);

    /// <inheritdoc/>
    public override Rect worldBounds => isLocal ? _bounds.movedBy(transform.worldMatrix) : _bounds;

    /// <summary>Starts from the beginning.</summary>
    public void play()
    {
        clear();
        _time = -delay;
        _owed = 0;
        _lastPlace = place;
        _isPlaying = true;
        if (delay > 0)
        {
            // Some flash up for a few frames only, and have no time to wait for their pictures then.
            foreach (var sprite in sprites)
                Drawing.current.pictures.prepare(sprite.source);
            return;
        }
        // At once, so that nothing is missing for a frame where it takes the place of something else.
        throwBursts(-1, 0);
        measure();
    }

    /// <summary>Lets no new particles come.</summary>
    public void stop() => _isPlaying = false;

    /// <summary>Takes away all particles.</summary>
    public void clear() => _count = 0;

    /// <summary>Throws out some particles at once.</summary>
    public void emit(int count)
    {
        if (_particles.Length == 0)
            _particles = ArrayPool<Particle>.Shared.Rent(Math.Max(mostParticles, 1));
        var chance = World.current.looks;
        var scale = isLocal ? 1 : transform.worldScale.Y;
        for (; count > 0 && _count < Math.Min(mostParticles, _particles.Length); count--)
            _particles[_count++] = create(chance, scale);
    }

    /// <inheritdoc/>
    protected internal override void onEnabled()
    {
        if (playsWhenEnabled)
            play();
    }

    /// <inheritdoc/>
    protected internal override void onDisabled()
    {
        _isPlaying = false;
        _count = 0;
    }

    /// <inheritdoc/>
    protected internal override void onDestroyed()
    {
        // Not sooner: the shared pool holds too few arrays for hundreds of effects that are switched on and off together.
        if (_particles.Length > 0)
            ArrayPool<Particle>.Shared.Return(_particles);
        _particles = [];
    }

    /// <inheritdoc/>
    protected internal override void onFrame()
    {
        var delta = World.current.clock.deltaTime;
        if (delta <= 0 || !isAlive)
            return;
        move(delta);
        if (_isPlaying)
            bring(delta);
        measure();
    }

    /// <inheritdoc/>
    protected internal override void draw(Painter painter)
    {
        if (_count == 0 || sprites.Count == 0)
            return;
        if (!isLocal)
            painter.matrix = painter.worldMatrix;
        painter.blendMode = blendMode;
        for (var i = 0; i < _count; i++)
        {
            ref var particle = ref _particles[i];
            var sprite = sprites[particle.sprite % sprites.Count];
            var age = particle.age / particle.life;
            var height = particle.size * (sizeOverLife?.evaluate(age) ?? 1);
            var tint = particle.color * color;
            if (colorsOverLife.Count > 0)
                tint *= colorAt(age);
            if (alphaOverLife != null)
                tint = tint.withAlpha(tint.a * alphaOverLife.evaluate(age));
            if (tint.a <= 0 || height == 0)
                continue;
            var (sin, cos) = MathF.SinCos(particle.angle * (MathF.PI / 180));
            painter.drawTurned(sprite, particle.position, new Vector2(height * sprite.width / sprite.height, height), sin, cos, tint);
        }
    }

    private Vector2 place => new(transform.position.X, transform.position.Y);

    private void move(float delta)
    {
        var slowed = MathF.Exp(-drag * delta);
        var living = 0;
        for (var i = 0; i < _count; i++)
        {
            if (_particles[i].age + delta >= _particles[i].life)
                continue;
            // They stay in order, or one that is gone would look like a jump of another.
            ref var particle = ref _particles[living];
            if (living++ < i)
                particle = _particles[i];
            particle.age += delta;
            particle.velocity *= slowed;
            particle.velocity.Y -= gravity * delta;
            particle.position += particle.velocity * delta;
            particle.angle = facesMotion ? angleOf(particle.velocity) : particle.angle + particle.spin * delta;
        }
        _count = living;
    }

    private void bring(float delta)
    {
        var before = _time;
        _time += delta;
        if (_time <= 0)
            return;
        throwBursts(before < 0 ? -1 : before, _time);
        var now = place;
        _owed += rate * Math.Min(delta, _time) + ratePerUnit * Vector2.Distance(now, _lastPlace);
        _lastPlace = now;
        if (_owed >= 1)
        {
            emit((int)_owed);
            _owed -= (int)_owed;
        }
        if (_time < duration)
            return;
        _time -= duration;
        _isPlaying = loops;
        if (loops)
            throwBursts(-1, _time);
    }

    private void throwBursts(float after, float until)
    {
        foreach (var burst in bursts)
            if (burst.time > after && burst.time <= until)
                emit((int)MathF.Round(burst.count.pick(World.current.looks)));
    }

    private Particle create(Chance chance, float scale)
    {
        var (offset, heading) = begin(chance);
        var velocity = heading * speed.pick(chance);
        var angle = startRotation.pick(chance);
        if (!isLocal)
        {
            var matrix = transform.worldMatrix;
            offset = Vector2.Transform(offset, matrix);
            velocity = Vector2.TransformNormal(velocity, matrix);
            angle += MathF.Atan2(matrix.M12, matrix.M11) * 180 / MathF.PI;
        }
        return new Particle
        {
            position = offset,
            velocity = velocity,
            life = Math.Max(life.pick(chance), 0.01f),
            size = size.pick(chance) * scale,
            angle = facesMotion ? angleOf(velocity) : angle,
            spin = spin.pick(chance),
            color = startColors.Count > 0 ? startColor * chance.pick(startColors) : startColor,
            sprite = sprites.Count > 1 ? chance.range(0, sprites.Count) : 0,
        };
    }

    private (Vector2 offset, Vector2 heading) begin(Chance chance)
    {
        if (shape == ParticleShape.Box)
        {
            var offset = new Vector2(chance.range(-0.5f, 0.5f), chance.range(-0.5f, 0.5f)) * shapeSize;
            return (offset, headingOf(direction + chance.range(-0.5f, 0.5f) * spread));
        }
        var away = headingOf(chance.range(0f, 360f));
        var reach = shape == ParticleShape.Ring ? 1 : MathF.Sqrt(chance.range(0f, 1f));
        return (away * reach * shapeSize / 2, away);
    }

    private void measure()
    {
        if (_count == 0)
            return;
        Vector2 min = _particles[0].position, max = min;
        var largest = 0f;
        for (var i = 0; i < _count; i++)
        {
            min = Vector2.Min(min, _particles[i].position);
            max = Vector2.Max(max, _particles[i].position);
            largest = Math.Max(largest, _particles[i].size);
        }
        // Room for wide pictures and for growth.
        var margin = new Vector2(largest * 2);
        _bounds = Rect.fromCorners(min - margin, max + margin);
    }

    private Color colorAt(float age)
    {
        var at = age * (colorsOverLife.Count - 1);
        var first = Math.Min((int)at, colorsOverLife.Count - 1);
        return Color.lerp(colorsOverLife[first], colorsOverLife[Math.Min(first + 1, colorsOverLife.Count - 1)], at - first);
    }

    // Pictures of things that fly point up.
    private static float angleOf(Vector2 velocity) => MathF.Atan2(velocity.Y, velocity.X) * 180 / MathF.PI - 90;

    private static Vector2 headingOf(float degrees)
    {
        var (sin, cos) = MathF.SinCos(degrees * (MathF.PI / 180));
        return new Vector2(cos, sin);
    }
}
