using System.Numerics;
using Velmora.Engine;
using Velmora.Tests.Engine.Format;
using Xunit;

namespace Velmora.Tests.Engine.Animators;

public sealed class AnimatorTests : IDisposable
{
    public sealed class Listener : Component
    {
        [Field] public float glow;
        [Field] public string word = "";
        public string heard = "";
        public void appearanceComplete() => heard += "appeared ";
        public void say(string what) => heard += what + " ";
        public void count(int number) => heard += number + " ";
        public void off() => sceneObject.setActive(false);
    }

    private const string popup = """
        <animator>
          <trigger name="show"/><trigger name="hide"/><flag name="isHappy"/><number name="page" value="1"/>
          <layer name="Main">
            <state name="Hidden"><clip><track field="scale" keys="0: 0"/></clip><to state="Appear" when="show"/></state>
            <state name="Appear">
              <clip length="0.5">
                <track field="scale" keys="0: 0; 0.5: 1 Linear"/>
                <track of="Star" field="Listener.glow" keys="0: 0; 0.5: 10 Linear"/>
                <track of="Star" field="Listener.word" keys="0: a; 0.25: b"/>
                <event at="0" call="say('start')"/><event at="0.1" call="count(3)"/><event at="end" call="appearanceComplete"/>
              </clip>
              <to state="Idle"/>
            </state>
            <state name="Idle"/>
            <state name="Hide"><clip length="0.25"><track of="Star" field="position.y" keys="0: 0; 0.25: 5"/></clip></state>
            <any><to state="Hide" when="hide"/></any>
          </layer>
          <layer name="Mood">
            <state name="Sad"><to state="Happy" when="isHappy and page > 2" fade="0.5"/></state>
            <state name="Happy"><clip loop="true" length="0.2"><track field="rotation" keys="0: 90"/><event at="0.1" call="say(ha)"/></clip><to state="Sad" when="!isHappy"/></state>
          </layer>
        </animator>
        """;

    private readonly AssetFolderFixture _assets = new();
    private readonly SceneObject _root;
    private readonly Animator _animator;
    private readonly Listener _listener;
    private readonly Listener _star;

    public AnimatorTests()
    {
        _assets.write("Animation/Popup", popup);
        _root = _assets.show("""<object name="Popup"><Listener/><Animator controller="Animation/Popup"/><object name="Box"><object name="Star" position="1 2"><Listener glow="7"/></object></object></object>""");
        _animator = _root.get<Animator>()!;
        _listener = _root.get<Listener>()!;
        _star = _root.child("Box/Star")!.get<Listener>()!;
    }

    public void Dispose() => _assets.Dispose();

    private string heard()
    {
        var text = _listener.heard.Trim();
        _listener.heard = "";
        return text;
    }

    [Fact]
    public void a_trigger_leads_through_the_states_and_events_come_in_order()
    {
        Assert.Equal((0f, "Hidden"), (_root.transform.localScale.X, _animator.stateName()));
        _assets.run();
        _animator.setTrigger("show");
        Assert.True(_animator.isTriggerSet("show"));
        _assets.run();
        Assert.False(_animator.isTriggerSet("show"));
        Assert.Equal(["Appear"], _animator.clipNames());
        _assets.run(15);
        Assert.Equal(0.5f, _root.transform.localScale.X, 2);
        Assert.Equal(5, _star.glow, 1);
        Assert.Equal("b", _star.word);
        Assert.Equal("start 3", heard());
        _assets.run(15);
        Assert.Equal(("Idle", "appeared"), (_animator.stateName(), heard()));
        Assert.Empty(_assets.log);
    }

    [Fact]
    public void a_long_frame_jumps_over_no_event()
    {
        _animator.speed = 100;
        _animator.setTrigger("show");
        _assets.run(2);
        Assert.Equal("start 3 appeared", heard());
        Assert.Equal("Idle", _animator.stateName());
    }

    [Fact]
    public void entering_a_state_restores_once_what_the_last_one_moved()
    {
        _animator.setTrigger("show");
        _assets.run(40);
        Assert.Equal((1f, 7f, ""), (_root.transform.localScale.X, _star.glow, _star.word));
        _star.glow = 3;
        _root.transform.localScale = new Vector3(2);
        _assets.run(5);
        Assert.Equal((2f, 3f), (_root.transform.localScale.X, _star.glow));
    }

    [Fact]
    public void switching_off_resets_everything_and_drops_triggers()
    {
        _animator.setTrigger("show");
        _animator.setFlag("isHappy", true);
        _assets.run(10);
        _root.setActive(false);
        Assert.Equal((1f, 7f, ""), (_root.transform.localScale.X, _star.glow, _animator.stateName()));
        _animator.setTrigger("show");
        _animator.setNumber("page", 5);
        _root.setActive(true);
        Assert.Equal((0f, "Hidden", false, 5f),
            (_root.transform.localScale.X, _animator.stateName(), _animator.getFlag("isHappy"), _animator.getNumber("page")));
        _assets.run(3);
        Assert.Equal("Hidden", _animator.stateName());
    }

    [Fact]
    public void layers_run_side_by_side_and_fade()
    {
        _animator.setFlag("isHappy", true);
        _animator.setNumber("page", 2);
        _assets.run(2);
        Assert.Equal("Sad", _animator.stateName("Mood"));
        _animator.setNumber("page", 3);
        _assets.run();
        Assert.Equal("Happy", _animator.stateName(1));
        _assets.run(15);
        Assert.Equal(45, _root.transform.angle, 1);
        _assets.run(45);
        Assert.Equal(90, _root.transform.angle, 1);
        Assert.Equal("ha ha ha ha ha", heard());
        Assert.Equal("Hidden", _animator.stateName("Main"));
    }

    [Fact]
    public void a_trigger_for_any_state_works_again_in_the_same_state()
    {
        _animator.setTrigger("hide");
        _assets.run(30);
        Assert.Equal(new Vector3(1, 5, 0), _star.transform.localPosition);
        _animator.setTrigger("hide");
        _assets.run();
        Assert.Equal(new Vector3(1, 0, 0), _star.transform.localPosition);
        Assert.True(_animator.hasParameter("hide"));
        Assert.False(_animator.hasParameter("hid"));
    }

    [Fact]
    public void the_controller_can_be_changed_while_it_plays()
    {
        _assets.write("Animation/Spin", """<animator><layer><state name="Spin"><clip length="1" loop="true"><track field="rotation" keys="0: 0; 1: 360 Linear"/><event at="0.5" call="off"/></clip></state></layer></animator>""");
        _animator.controller = Resources.load<AnimatorController>("Animation/Spin");
        Assert.Equal(1, _root.transform.localScale.X);
        _animator.inRealTime = true;
        _assets.world.clock.timeScale = 0;
        _assets.run(15);
        Assert.Equal(90, _root.transform.angle, 1);
        _assets.run(16);
        Assert.False(_root.isActive);
        Assert.Equal(0, _root.transform.angle);
        Assert.Empty(_assets.log);
    }

    [Fact]
    public void a_clip_with_a_rate_moves_in_few_steps_and_ends_where_its_last_key_is()
    {
        _assets.write("Animation/Drift", """<animator><layer><state name="Drift"><clip rate="4"><track field="position.x" keys="0: 0; 1.1: 11 Linear"/></clip></state></layer></animator>""");
        _animator.controller = Resources.load<AnimatorController>("Animation/Drift");
        var places = new List<float>();
        for (var i = 0; i < 80; i++)
        {
            _assets.run();
            places.Add(MathF.Round(_root.transform.localPosition.X, 2));
        }
        Assert.Equal([0, 2.5f, 5, 7.5f, 10, 11], places.Distinct());
    }

    [Theory]
    [InlineData("<animator><trigger name='go'/><layer><state name='A'><to state='B' when='go'/></state></layer></animator>",
        "there is no state B")]
    [InlineData("<animator><trigger name='go'/><layer><state name='A'><to state='A' when='got'/></state></layer></animator>",
        "there is no trigger, flag or number got; did you mean go?")]
    [InlineData("<animator><layer><state name='A'><clip><track feld='x'/></clip></state></layer></animator>",
        "<track> has no feld; did you mean field?")]
    [InlineData("<animator><layer><state name='A'><clip><track of='Nobody' field='scale' keys='0: 1'/></clip></state></layer></animator>",
        "there is no object #Nobody")]
    [InlineData("<animator><layer><state name='A'><clip><track field='skale' keys='0: 1'/></clip></state></layer></animator>",
        "there is no skale; did you mean scale?")]
    [InlineData("<animator><layer><state name='A'><clip><event at='0' call='apearanceComplete'/></clip></state></layer></animator>",
        "nothing on Popup(Clone) has a public method apearanceComplete")]
    public void mistakes_are_named_and_the_game_goes_on(string text, string expected)
    {
        _assets.write("Animation/Bad", text);
        _animator.controller = Resources.load<AnimatorController>("Animation/Bad");
        _assets.run(2);
        Assert.StartsWith("assets/Animation/Bad.xml:1: " + expected, Assert.Single(_assets.log));
    }

    [Fact]
    public void steady_play_costs_no_memory()
    {
        _animator.setFlag("isHappy", true);
        _assets.write("Animation/Spin", """<animator><layer><state name="Spin"><clip length="1" loop="true"><track field="rotation" keys="0: 0; 1: 360"/><track of="Star" field="position.x" keys="0: 0; 1: 1"/><track of="Star" field="Listener.glow" keys="0: 0; 1: 1"/><track of="Star" field="Listener.word" keys="0: a; 0.5: b"/></clip></state></layer></animator>""");
        _animator.controller = Resources.load<AnimatorController>("Animation/Spin");
        _assets.run(70);
        Assert.InRange(Memory.takenBy(() => _assets.run(70)), 0, 500);
    }
}
