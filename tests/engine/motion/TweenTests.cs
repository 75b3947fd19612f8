/*
 * Drives tweens and sequences frame by frame and checks where they put a transform, what they call
 * back and in which order, and when they end. A test builds a motion on a new SceneObject, lets
 * run play the world's frames for a stretch of time, then compares values and the words that
 * note's callbacks left in _seen. Reading the words through taken also empties the list, so a
 * check sees only what came since the one before. Times add up over the calls of run, which counts
 * a frame as a sixtieth of a second.
 */
using System.Numerics;
using Velmora.Engine;
using Xunit;

namespace Velmora.Tests.Engine.Motion;

public sealed class TweenTests : IDisposable
{
    private readonly World _world = new();
    private readonly List<string> _seen = [];

    public void Dispose() => _world.Dispose();

    private string taken()
    {
        var text = string.Join(" ", _seen);
        _seen.Clear();
        return text;
    }

    private void run(float seconds)
    {
        // Rounding keeps float error from costing or adding a frame: 0.4 seconds must give 24.
        for (var i = 0; i < MathF.Round(seconds * 60); i++)
            _world.frame();
    }

    /// <summary>
    /// Hands the tween back, so it can wrap one that is being built or be chained further. The name
    /// is a prefix that tells several tweens apart in one list.
    /// </summary>
    private Tween note(Tween tween, string name = "") => tween
        .onStart(() => _seen.Add(name + "start")).onStep(() => _seen.Add(name + "step"))
        .onComplete(() => _seen.Add(name + "complete")).onKill(() => _seen.Add(name + "kill"));

    [Fact]
    public void a_move_takes_its_time_and_tells_its_story_in_order()
    {
        var piece = new SceneObject("piece").transform;
        note(piece.tweenPosition(new Vector3(6, 0, 3), 1).ease(Ease.Linear).delay(0.5f));
        run(0.4f);
        Assert.Equal("", taken());
        run(0.6f);
        // One second in all: half of it was delay, the other half is half of the move, so X is 3
        // of 6.
        Assert.Equal(3, piece.position.X, 2);
        Assert.Equal("start", taken());
        run(0.5f);
        Assert.Equal(new Vector3(6, 0, 3), piece.position);
        Assert.Equal("step complete kill", taken());
        Assert.False(Tween.isTweened(piece));
    }

    [Fact]
    public void what_is_replaced_before_its_first_frame_has_started_all_the_same()
    {
        var piece = new SceneObject("piece").transform;
        note(piece.tweenPosition(Vector3.One, 1), "a.");
        note(piece.tweenPosition(Vector3.One, 1).delay(1), "late.");
        Tween.killAll(piece);
        // Neither had a frame yet. The one without a delay still tells its start before its kill;
        // the one that was waiting tells only the kill.
        Assert.Equal("a.start a.kill late.kill", taken());
    }

    [Theory]
    [InlineData(1, false, 10)]
    [InlineData(2, true, 0)]
    [InlineData(3, true, 10)]
    [InlineData(-1, false, 10)]
    [InlineData(-1, true, 10)]
    public void completing_at_once_goes_to_the_end_of_the_last_play(int loops, bool yoYo, float expected)
    {
        var piece = new SceneObject("piece").transform;
        var tween = piece.tweenPosition(new Vector3(10, 0, 0), 1).loops(loops, yoYo);
        run(0.5f);
        tween.complete(false);
        // With yoYo an even count ends where it began: two plays give 0, three give 10. An endless
        // tween has no last play and lands on 10 either way.
        Assert.Equal(expected, piece.position.X);
        Assert.False(tween.isAlive);
    }

    [Fact]
    public void yo_yo_goes_back_and_forth_and_each_play_is_a_step()
    {
        var piece = new SceneObject("piece").transform;
        note(piece.tweenScale(3, 0.5f).ease(Ease.Linear).loops(2, true));
        run(0.5f);
        Assert.Equal(3, piece.localScale.X, 3);
        run(0.25f);
        Assert.Equal(2, piece.localScale.X, 3);
        run(0.25f);
        Assert.Equal(1, piece.localScale.X, 3);
        // A step is told at the end of both plays, at 0.5 and at 1 second, the last one just
        // before complete.
        Assert.Equal("start step step complete kill", taken());
    }

    [Fact]
    public void tweens_on_an_object_are_not_those_on_its_transform()
    {
        var piece = new SceneObject("piece");
        var shown = 0f;
        Tween.value(0, 1, 1, x => shown = x).on(piece);
        piece.transform.tweenPosition(Vector3.One, 1);
        Tween.completeAll(piece, false);
        // Only the value tween was bound to the object itself, so it alone jumps to its end.
        Assert.Equal(1, shown);
        Assert.False(Tween.isTweened(piece));
        Assert.True(Tween.isTweened(piece.transform));
    }

    [Fact]
    public void everything_dies_silently_with_its_object()
    {
        var piece = new SceneObject("piece");
        var move = note(piece.transform.tweenPosition(Vector3.One, 1));
        var waiting = move.finished;
        note(Tween.sequence().append(piece.transform.tweenScale(2, 1)).append(() => _seen.Add("call")), "s.");
        _world.frame();
        // Drops the starts told by the first frame. From here on even a kill callback would show
        // up.
        taken();
        piece.destroy();
        run(3);
        Assert.Equal("", taken());
        Assert.True(waiting.IsCanceled);
    }

    [Fact]
    public void a_sequence_runs_its_steps_at_their_times_and_can_repeat()
    {
        var piece = new SceneObject("piece").transform;
        // One play lasts 2 seconds: the move along X and the scale from 0, the call at 0.5, a rest
        // until 1, then the move along Y until 2. insert places its call at 0.1 without shifting
        // the others.
        note(Tween.sequence()
            .append(piece.tweenPosition(new Vector3(2, 0, 0), 0.5f).ease(Ease.Linear))
            .join(piece.tweenScale(2, 0.25f))
            .append(() => _seen.Add("there"))
            .appendDelay(0.5f)
            .append(piece.tweenPosition(new Vector3(2, 4, 0), 1).ease(Ease.Linear))
            .insert(0.1f, () => _seen.Add("early"))
            .loops(2));
        run(0.25f);
        Assert.Equal(1, piece.position.X, 3);
        Assert.Equal(2, piece.localScale.X, 3);
        run(1.25f);
        Assert.Equal(new Vector3(2, 2, 0), Vector3.Round(piece.position));
        Assert.Equal("start early there", taken());
        run(0.75f);
        Assert.Equal("step early", taken());
        // At 2.25 seconds the second play is a quarter second old: X is halfway to 2 again, and Y
        // is back at the 0 it had when the first play began.
        Assert.Equal(1, piece.position.X, 3);
        Assert.Equal(0, piece.position.Y, 3);
        run(2);
        Assert.Equal("there step complete kill", taken());
        Assert.Equal(4, piece.position.Y, 3);
    }

    [Fact]
    public void a_sequence_can_run_backwards()
    {
        var piece = new SceneObject("piece").transform;
        Tween.sequence()
            .append(piece.tweenPosition(new Vector3(1, 0, 0), 1).ease(Ease.Linear))
            .append(piece.tweenPosition(new Vector3(3, 0, 0), 1).ease(Ease.Linear))
            .loops(3, true);
        // A play takes 2 seconds and the second one runs back. At 2.5 the sequence stands at its
        // 1.5, halfway from 1 to 3; at 3.5, and going forward again at 4.5, it stands at its 0.5.
        run(2.5f);
        Assert.Equal(2, piece.position.X, 2);
        run(1);
        Assert.Equal(0.5f, piece.position.X, 2);
        run(1);
        Assert.Equal(0.5f, piece.position.X, 2);
        run(2);
        Assert.Equal(3, piece.position.X, 3);
    }

    [Fact]
    public void what_has_ended_never_touches_what_comes_after_it()
    {
        var old = new List<Tween>();
        for (var round = 0; round < 20; round++)
        {
            var pieces = Enumerable.Range(0, 6).Select(i => new SceneObject("p" + i).transform).ToArray();
            var story = Tween.sequence().append(pieces[0].tweenPosition(new Vector3(1, 0, 0), 0.1f))
                .join(pieces[1].tweenPosition(new Vector3(2, 0, 0), 0.05f)).append(pieces[0].tweenScale(3, 0.05f));
            // ToArray begins these tweens now. A lazy query would begin them only when old is
            // filled, after the checks.
            var others = pieces[2..].Select((x, i) => x.tweenPosition(new Vector3(i + 3, 0, 0), 0.1f)).ToArray();
            // Handles from earlier rounds are killed after the new motions were made. If one still
            // reached something a new motion uses, a piece would stop short of its place.
            foreach (var tween in old)
                tween.kill();
            run(0.3f);
            Assert.Equal([1, 2, 3, 4, 5, 6], pieces.Select(x => x.position.X));
            Assert.Equal(3, pieces[0].localScale.X);
            old.AddRange([story, .. others]);
        }
    }

    [Fact]
    public void callbacks_may_end_and_begin_motions()
    {
        var piece = new SceneObject("piece").transform;
        var hops = 0;
        void hop()
        {
            // From the second hop on this runs inside the complete callback of the tween before.
            // Calls one to four move piece to 1, 2, 3 and 4; the fifth begins nothing, which ends
            // the chain.
            Tween.killAll(piece);
            if (++hops < 5)
                piece.tweenPosition(new Vector3(hops, 0, 0), 0.1f).onComplete(hop);
        }
        hop();
        piece.tweenScale(2, 1).onUpdate(() => Tween.killAll(piece.sceneObject));
        note(piece.tweenAngle(90, 1), "a.").onStart(() => Tween.killAll(piece));
        note(Tween.sequence().append(piece.tweenScale(2, 1)).append(() => _seen.Add("never")), "s.");
        run(2);
        // The kill in the angle's start callback comes before the first hop can complete, so hops
        // stays at 1. It also ends the sequence, which holds a tween of piece, before its call is
        // reached.
        Assert.Equal(1, hops);
        Assert.Equal("a.start a.kill s.start s.kill", taken());
        hops = 0;
        hop();
        run(1);
        Assert.Equal((5, 4f), (hops, piece.position.X));
    }

    [Theory]
    [InlineData(PathKind.Straight)]
    [InlineData(PathKind.Curved)]
    public void a_path_is_walked_at_constant_speed_past_all_its_waypoints(PathKind kind)
    {
        var bird = new SceneObject("bird").transform;
        var reached = new List<int>();
        Vector3[] points = [new(4, 0, 0), new(4, 1, 0), new(0, 1, 2)];
        var tween = bird.tweenPath(points, 2, kind, 30).atSpeed().ease(Ease.Linear).lookAhead().onWaypoint(reached.Add);
        // atSpeed makes the 2 a speed instead of a duration, so duration times 2 is the length.
        // From the origin the straight legs measure 4, 1 and the root of 20, about 4.47; the upper
        // bound leaves room for a curve.
        var length = tween.duration * 2;
        Assert.InRange(length, 4 + 1 + 4.47f - 0.01f, 13);
        _world.frame();
        var last = bird.position;
        for (var i = 0; i < 60; i++)
        {
            _world.frame();
            // A frame covers 2 / 60 units along the path. Measured straight it may be less where
            // the path bends, but hardly more.
            Assert.InRange(Vector3.Distance(last, bird.position), 2 / 60f * 0.9f, 2 / 60f * 1.001f);
            last = bird.position;
        }
        Assert.InRange(bird.angle, -20, 20);
        run(10);
        // The start counts as waypoint 0, so three points give four calls.
        Assert.Equal([0, 1, 2, 3], reached);
        Assert.Equal(points[2], bird.position);
    }

    [Fact]
    public void an_element_can_follow_a_bezier_line()
    {
        var seahorse = new SceneObject("seahorse").transform;
        seahorse.isRect = true;
        seahorse.tweenAnchoredPath([new(0, 100, 0), new(100, 100, 0), new(100, 0, 0)], 1, PathKind.Bezier, 40).ease(Ease.Linear);
        run(0.5f);
        // The first two points are the controls of a cubic from (0, 0) to the third. At half time
        // X is (3 * 100 + 100) / 8 = 50 and Y is (3 * 100 + 3 * 100) / 8 = 75.
        Assert.Equal(50, seahorse.anchoredPosition.X, 1);
        Assert.Equal(75, seahorse.anchoredPosition.Y, 1);
        run(0.5f);
        Assert.Equal(new Vector2(100, 0), seahorse.anchoredPosition);
    }

    [Fact]
    public void the_rest_of_the_controls()
    {
        var card = new SceneObject("card").transform;
        card.tweenAngle(720, 0);
        card.tweenPosition(new Vector3(5, 5, 5), 0).only(Axes.Y);
        _world.frame();
        // Motions without duration arrive with the next frame, and the angle is not folded back
        // into one turn.
        Assert.Equal(720, card.angle);
        Assert.Equal(new Vector3(0, 5, 0), card.position);

        _world.clock.timeScale = 0;
        var real = card.tweenScale(2, 1).inRealTime();
        var kept = card.tweenPosition(new Vector3(5, 0, 0), 5).relative().ease(Ease.Linear).keep();
        // Game time stands still, so only the tween in real time gets to its end.
        run(1.1f);
        Assert.False(real.isAlive);
        Assert.Equal(0, card.position.X);
        kept.jumpTo(2);
        Assert.Equal(2, card.position.X, 3);
        Assert.Equal(5, kept.duration);
        kept.complete();
        Assert.Equal(5, card.position.X);
        // keep lets the tween outlive complete, which is what makes the restart below possible;
        // rewind ends it all the same.
        Assert.True(kept.isAlive);
        kept.restart();
        Assert.Equal(0, card.position.X);
        _world.clock.timeScale = 1;
        run(1);
        Assert.Equal(1, card.position.X, 1);
        kept.rewind();
        Assert.Equal(0, card.position.X);
        Assert.False(kept.isAlive);
    }

    [Fact]
    public async Task a_tween_can_be_awaited()
    {
        var piece = new SceneObject("piece").transform;
        async Task story()
        {
            await piece.tweenPosition(Vector3.One, 0.5f);
            _seen.Add("after " + piece.position.X);
        }
        var told = story();
        run(0.6f);
        // story ran up to its await before the first frame and went on inside run, once the tween
        // was done. Awaiting told then brings out any failure in it.
        Assert.Equal("after 1", taken());
        await told;
    }

    [Fact]
    public void every_ease_begins_at_0_and_ends_at_1_and_the_rest_is_steady()
    {
        foreach (var ease in Enum.GetValues<Ease>())
        {
            Assert.Equal(0, Easing.evaluate(ease, 0));
            Assert.Equal(1, Easing.evaluate(ease, 1));
            // A thousandth of the way may change the value by less than 0.06, so steep eases pass
            // and a break in the curve does not.
            for (var t = 0f; t < 1; t += 0.001f)
                Assert.True(MathF.Abs(Easing.evaluate(ease, t) - Easing.evaluate(ease, t + 0.001f)) < 0.06f, $"{ease} jumps at {t}");
        }
    }

    [Fact]
    public void steady_play_costs_no_memory()
    {
        var pieces = Enumerable.Range(0, 100).Select(i => new SceneObject("p" + i).transform).ToArray();
        foreach (var piece in pieces)
            piece.tweenPosition(Vector3.One, 1).loops(-1, true);
        // A second of play comes first, so that what is set up only once is not measured.
        run(1);
        // Sixty scale tweens of six frames each begin while the hundred moves go on; 8000 leaves
        // about 133 for each new one.
        Assert.InRange(Memory.takenBy(() =>
        {
            for (var i = 0; i < 60; i++)
            {
                pieces[i].tweenScale(i, 0.1f);
                _world.frame();
            }
        }), 0, 8000);
    }
}
