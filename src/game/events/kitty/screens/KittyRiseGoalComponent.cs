namespace Velmora.Game.Events.Kitty.Screens;

/// <summary>A platform with its bowl and its gift.</summary>
public sealed class KittyRiseGoalComponent : Component
{
    private const string ANIMATION_ACTION_NAME = "action";
    private const string ANIMATION_IDLE_NAME = "idle";
    private const string ANIMATION_BOWL_ONE_NAME = "one_fish";
    private const string ANIMATION_BOWL_EMPTY_NAME = "no_fish";

    [Field] private Animator _checkMark = null!;
    [Field] private Animator _bowl = null!;
    [Field] private Label _levelText = null!;
    [Field] private SceneObject _gift = null!;

    /// <summary>The pictures that platforms have in turn.</summary>
    [Field] private List<SceneObject> _looks = [];

    public event Action<int, Transform>? onGoalClick;

    /// <summary>Counted from the ground.</summary>
    public int lvl { get; private set; }

    /// <summary>
    /// Shows the platform as it is for a cat at <paramref name="prevLvl"/>. The popup
    /// outlives a climb, so a bowl can be full again.
    /// </summary>
    public void initialize(int lvl, int prevLvl)
    {
        this.lvl = lvl;
        _levelText.text = lvl.ToString();
        var isPassed = prevLvl >= lvl;
        _checkMark.enabled = false;
        showCheckMark(isPassed);
        _bowl.play(isPassed ? ANIMATION_BOWL_EMPTY_NAME : ANIMATION_IDLE_NAME);
        transform.siblingIndex = Math.Max(0, transform.parent!.childCount - 2);
    }

    public void showLook(int platformIndex)
    {
        for (var i = 0; i < _looks.Count; i++)
            _looks[i].setActive(i == platformIndex % _looks.Count);
    }

    public void startEmptyBowlAnimation() => _bowl.play(ANIMATION_BOWL_EMPTY_NAME);

    public void startMinusOneFishBowlAnimation() => _bowl.play(ANIMATION_BOWL_ONE_NAME);

    public void startPulseBowlAnimation() => _bowl.play(ANIMATION_ACTION_NAME);

    public void startCheckMarkAnimation()
    {
        _checkMark.enabled = true;
        showCheckMark(true);
    }

    public void onClick() => onGoalClick?.Invoke(lvl, transform);

    private void showCheckMark(bool isShown)
    {
        _checkMark.sceneObject.setActive(isShown);
        _gift.setActive(!isShown);
    }
}
