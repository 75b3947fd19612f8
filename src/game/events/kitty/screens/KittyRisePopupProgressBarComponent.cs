namespace Velmora.Game.Events.Kitty.Screens;

/// <summary>The post with its platforms, and the bar on which the player's badge climbs.</summary>
public sealed class KittyRisePopupProgressBarComponent : Component
{
    private const float ANIMATION_TIME = 0.6f;
    private const float PROGRESS_BAR_BACKGROUND_ADDITIONAL_HEIGHT = 180;
    private const float BLINK_TIME = 0.35f;
    private const float BLINK_FADE_TIME = 0.15f;
    private const int BLINKS = 3;

    private readonly List<KittyRiseGoalComponent> _goals = [];

    [Field] private Slider _slider = null!;
    [Field] private Image _blinkImage = null!;
    [Field] private Image _barColumn = null!;
    [Field] private Image _barBackground = null!;
    [Field] private Label _levelText = null!;
    [Field] private KittyRiseGoalComponent _goalTemplate = null!;
    [Field] private Transform _goalsParent = null!;

    private KittyRisePopupUtil _util = null!;
    private int _currentLvl;
    private int _shownLvl;
    private float? _defaultPlayerPositionY;

    /// <summary>Raised with the level and the place of a platform whose gift is tapped.</summary>
    public event Action<int, Transform>? onGoalClick;

    public Transform barColumnTransform => _barColumn.transform;

    private Transform badge => _levelText.transform.parent!;

    /// <summary>
    /// Lays the bar out, filled up to <paramref name="currentLvl"/>, with the platforms as they were at <paramref name="prevLvl"/>.
    /// </summary>
    public void initialize(int prevLvl, int currentLvl, KittyRisePopupUtil util)
    {
        stop();
        (_util, _currentLvl) = (util, currentLvl);
        _defaultPlayerPositionY ??= badge.anchoredPosition.Y;
        placeBadge(0);
        showLevel(prevLvl);
        var (height, foot) = (util.stretch * util.goals.Count, _slider.transform.anchoredPosition.Y);
        (_slider.min, _slider.max, _slider.value) = (0, height, util.getPositionByLevel(currentLvl));
        _slider.transform.setSize(1, height);
        _barBackground.transform.setSize(1, height - foot + PROGRESS_BAR_BACKGROUND_ADDITIONAL_HEIGHT);
        barColumnTransform.setSize(1, height + util.stretch);
        _blinkImage.sceneObject.setActive(false);
        placeGoals(prevLvl, foot);
    }

    public void startFromLevel(int fromLevel) => placeBadge(_util.getPositionByLevel(fromLevel));

    /// <summary>Blinks the stretch between two levels, and ends as the badge sets off.</summary>
    public Task blinkAsync(int startLvl, int endLvl)
    {
        _currentLvl = endLvl;
        var (low, high) = (_util.getPositionByLevel(Math.Min(startLvl, endLvl)), _util.getPositionByLevel(Math.Max(startLvl, endLvl)));
        _blinkImage.transform.setSize(1, high - low);
        _blinkImage.transform.anchoredPosition = _blinkImage.transform.anchoredPosition with { Y = low };
        _blinkImage.color = Color.white.withAlpha(0);
        _blinkImage.sceneObject.setActive(true);
        return _blinkImage.tweenColor(Color.white.withAlpha(0.75f), BLINK_TIME).ease(Ease.Linear).loops(BLINKS, yoYo: true).onComplete(() =>
        {
            _blinkImage.tweenAlpha(0, BLINK_FADE_TIME).ease(Ease.Linear);
            moveBadge();
        }).finished;
    }

    /// <summary>The platform at the current level; null only in a climb without any.</summary>
    public KittyRiseGoalComponent? getKittyGoal()
    {
        var goal = _goals.Find(one => one.lvl == _currentLvl);
        if (goal == null)
            Log.error("KittyRisePopupProgressBarComponent incorrect current lvl");
        return goal ?? _goals.LastOrDefault();
    }

    protected override void onDisabled() => stop();

    private void stop()
    {
        Tween.killAll(_blinkImage);
        Tween.killAll(badge);
    }

    private void placeGoals(int prevLvl, float foot)
    {
        if (_goals.Count != _util.goals.Count)
            makeGoals();
        foreach (var (index, goal) in _goals.Index())
        {
            goal.transform.anchoredPosition = goal.transform.anchoredPosition with { Y = foot + _util.stretch * (index + 1) };
            goal.initialize(_util.goals[index], prevLvl);
        }
    }

    private void makeGoals()
    {
        _goals.ForEach(static goal => goal.sceneObject.destroy());
        _goals.Clear();
        for (var i = 0; i < _util.goals.Count; i++)
        {
            var goal = _goalTemplate.copy(_goalsParent);
            goal.showLook(i);
            goal.onGoalClick += (level, place) => onGoalClick?.Invoke(level, place);
            _goals.Add(goal);
        }
    }

    private void moveBadge()
    {
        var (stepTime, steps) = (ANIMATION_TIME / Math.Max(1, _currentLvl), 0);
        var move =
            badge.tweenAnchoredPosition(badge.anchoredPosition with { Y = _slider.value + (_defaultPlayerPositionY ?? 0) }, ANIMATION_TIME);
        move.ease(Ease.InOutSine).onComplete(() => showLevel(_currentLvl)).onUpdate(() =>
        {
            if (move.elapsed < (steps + 1) * stepTime)
                return;
            steps++;
            showLevel(Math.Min(_shownLvl + 1, _currentLvl));
        });
    }

    private void placeBadge(float position)
    {
        badge.anchoredPosition = badge.anchoredPosition with { Y = position + (_defaultPlayerPositionY ?? 0) };
        badge.siblingIndex = badge.parent!.childCount - 1;
    }

    private void showLevel(int level) => _levelText.text = (_shownLvl = level).ToString();
}
