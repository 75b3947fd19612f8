using System.Numerics;
using Velmora.Engine;
using Xunit;

namespace Velmora.Tests.Engine.Drawing;

public sealed class EffectTests : IDisposable
{
    private readonly World _world = new();

    public EffectTests() => new SceneObject("Main Camera").add<Camera>();

    public void Dispose() => _world.Dispose();

    private void pass(float seconds)
    {
        for (var i = 0; i < MathF.Round(seconds * 60); i++)
            _world.frame();
    }

    private static ParticleEffect effect(Action<ParticleEffect> set)
    {
        var thing = new SceneObject("effect", active: false);
        var effect = thing.add<ParticleEffect>();
        effect.sprites = [Pictures.plain(0xFFFFFFFF)];
        set(effect);
        thing.setActive(true);
        return effect;
    }

    [Fact]
    public void particles_come_in_bursts_and_by_rate_live_their_time_and_begin_anew_when_switched_on()
    {
        var effect = EffectTests.effect(x =>
        {
            x.bursts = [new ParticleBurst { count = new Between(5) }, new ParticleBurst { time = 0.5f, count = new Between(3) }];
            x.rate = 10;
            x.life = new Between(0.25f);
        });
        Assert.Equal(1.25f, effect.fullDuration);
        pass(1 / 60f);
        Assert.Equal(5, effect.particleCount);
        pass(0.45f);
        Assert.InRange(effect.particleCount, 2, 3);
        pass(0.1f);
        Assert.InRange(effect.particleCount, 5, 6);
        pass(0.8f);
        Assert.False(effect.isAlive);

        effect.sceneObject.setActive(false);
        effect.sceneObject.setActive(true);
        pass(1 / 60f);
        Assert.Equal(5, effect.particleCount);
    }

    [Fact]
    public void particles_fly_as_told_and_stay_in_the_world_when_the_effect_moves()
    {
        var effect = EffectTests.effect(x =>
        {
            x.bursts = [new ParticleBurst { count = new Between(1) }];
            x.speed = new Between(4);
            x.direction = 0;
            x.gravity = 2;
            x.size = new Between(1);
            x.startColor = new Color(1, 0, 0);
            x.startRotation = new Between(45);
            x.alphaOverLife = new Curve(new CurveKey(0, 1), new CurveKey(0.6f, 1), new CurveKey(0.61f, 0));
        });
        pass(0.5f);
        effect.transform.localPosition = new Vector3(-4, 0, 0);
        // After half a second: 2 to the right, a quarter down; turned by 45 degrees it reaches 0.7 to each side.
        using (var seen = Screenshot.take(100, 100))
            Assert.Equal("FF0000 FF0000 000000", string.Join(' ', seen.at(2, -0.2f), seen.at(2.55f, -0.25f), seen.at(2.5f, 0.3f)));
        pass(0.2f);
        using (var seen = Screenshot.take(100, 100))
            Assert.Equal("000000", seen.at(2.8f, -0.5f));
    }

    [Fact]
    public void looks_never_touch_the_rules()
    {
        effect(x => x.rate = 100);
        pass(0.5f);
        using var other = new World();
        Assert.Equal(other.rules.next(), _world.rules.next());
    }

    [Fact]
    public void a_beam_repeats_its_picture_and_follows_its_end()
    {
        var line = new SceneObject("beam").add<LineRenderer>();
        line.sprite = Pictures.fourColors();
        line.setPosition(0, new Vector2(-4, 0));
        line.setPosition(1, new Vector2(0, 0));
        line.startWidth = line.endWidth = 2;
        using (var seen = Screenshot.take(100, 100))
            Assert.Equal("FF0000 00FF00 FF0000 FFFFFF 000000",
                string.Join(' ', seen.at(-3.5f, 0.5f), seen.at(-2.5f, 0.5f), seen.at(-1.5f, 0.5f), seen.at(-0.5f, -0.5f),
                    seen.at(0.5f, 0.5f)));
        line.setPosition(1, new Vector2(-4, 4));
        using (var seen = Screenshot.take(100, 100))
            Assert.Equal("FF0000 000000", seen.at(-4.5f, 0.5f) + " " + seen.at(-1.5f, 0.5f));
    }

    [Fact]
    public void a_trail_follows_fades_and_clears()
    {
        var trail = new SceneObject("trail").add<TrailRenderer>();
        trail.endColor = Color.white;
        trail.endWidth = trail.startWidth = 1;
        void fly(float from, float to)
        {
            for (var i = 0; i <= 12; i++)
            {
                trail.transform.localPosition = new Vector3(from + (to - from) * i / 12, 0, 0);
                _world.frame();
            }
        }
        string look()
        {
            using var seen = Screenshot.take(100, 100);
            return seen.at(-2, 0) + " " + seen.at(2, 0);
        }
        fly(-3, 0);
        Assert.Equal("FFFFFF 000000", look());
        trail.emitting = false;
        trail.clear();
        trail.transform.localPosition = new Vector3(1, 0, 0);
        trail.emitting = true;
        fly(1, 3);
        Assert.Equal("000000 FFFFFF", look());
        pass(0.6f);
        Assert.Equal("000000 000000", look());
    }

    [Fact]
    public void a_trail_draws_no_line_to_where_a_window_of_another_shape_has_put_its_object()
    {
        var trail = new SceneObject("trail").add<TrailRenderer>();
        trail.endColor = Color.white;
        trail.endWidth = trail.startWidth = 1;
        trail.transform.localPosition = new Vector3(-4, 0, 0);
        _world.frame();
        Screen.resize(Screen.width / 2, Screen.height);
        trail.transform.localPosition = new Vector3(4, 0, 0);
        _world.frame();
        using var seen = Screenshot.take(100, 100);
        Assert.Equal("000000", seen.at(0, 0));
    }
}
