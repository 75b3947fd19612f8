using Velmora.Game.App.Session;
using Velmora.Game.Content.Localization;
using Velmora.Game.Core.Sound;
using Velmora.Game.Events.Flows;

namespace Velmora.Game.Events.Kitty.Screens;

/// <summary>Drives the cat's animator, whose clips call back. Every wait ends too when the popup goes.</summary>
public sealed class KittyRisePopupCatAnimationComponent : Component
{
    private const string LOSE_TEXT_TAG = "kittyRiseLostText";
    private const float LOSE_TEXT_TIME = 1;
    private const float LOSE_TIME_BEFORE_POP = 1.25f;
    private const float CHECKMARK_ANIMATION = 1;
    private const string LOSE_INT = "lose";
    private const string MOVE_TRIGGER = "move";
    private const string MOVE_EAT_TRIGGER = "move_eat";
    private const string EAT_TRIGGER = "eat";
    private const string APPEAR_TRIGGER = "appear";
    private const string IDLE_ALL_TRIGGER = "idle_all";
    private const string IDLE_LOSE_ONE_TRIGGER = "idle_lose_one";
    private const string IDLE_LOSE_TWO_TRIGGER = "idle_lose_two";
    private const string IDLE_WIN_TRIGGER = "idle_win";

    [Field] private Animator _animator = null!;
    [Field] private CanvasGroup _loseImage = null!;
    [Field] private Label _loseText = null!;

    /// <summary>The small balloons that count the lives.</summary>
    [Field] private List<Image> _lives = [];

    [Field] private Sprite _life = null!;
    [Field] private Sprite _lostLife = null!;
    [Field] private Dictionary<string, SoundClip> _sounds = [];

    private KittyRiseGoalComponent? _goalComponent;
    private bool _isCountShown;
    private bool _hasAppeared;
    private bool _hasEaten;
    private int _popped;

    /// <summary>The text of a loss: for a single balloon it does without its last two characters, which are the plural's.</summary>
    public static string formatLoseText(string template, int totalAmountOfLoses)
    {
        var text = string.Format(template, totalAmountOfLoses);
        return (totalAmountOfLoses == 1 && text.Length >= 2 ? text[..^2] + "!" : text).Replace("\\n", "\n");
    }

    /// <summary>A count outside 1 to 3 changes nothing.</summary>
    public Task setBalloonsCount(int userBaloonCount)
    {
        if (userBaloonCount is < 1 or > KittyRiseData.MAX_LIVES)
            return Task.CompletedTask;
        _isCountShown = false;
        showPopped(KittyRiseData.MAX_LIVES - userBaloonCount);
        _animator.setNumber(LOSE_INT, _popped);
        setTrigger(_popped switch { 0 => IDLE_ALL_TRIGGER, 1 => IDLE_LOSE_ONE_TRIGGER, _ => IDLE_LOSE_TWO_TRIGGER });
        return until(() => _isCountShown);
    }

    /// <summary>Says what has happened, and pops balloons until so many are gone in all.</summary>
    public async Task loseBalloonAsync(int totalAmountOfLoses)
    {
        showLoseText(totalAmountOfLoses);
        await pause(LOSE_TIME_BEFORE_POP);
        _animator.setNumber(LOSE_INT, totalAmountOfLoses);
        await until(() => _popped >= totalAmountOfLoses);
        _ = _loseImage.tweenAlpha(0, LOSE_TEXT_TIME).onComplete(hideLoseText);
    }

    /// <summary>Gives the lost balloons back; ends at once where none is lost.</summary>
    public Task appearAsync()
    {
        if (_animator.getNumber(LOSE_INT) == 0)
            return Task.CompletedTask;
        _hasAppeared = false;
        setTrigger(APPEAR_TRIGGER);
        _animator.setNumber(LOSE_INT, 0);
        showPopped(0);
        return until(() => _hasAppeared);
    }

    public void setAppear(Action callback)
    {
        hideLoseText();
        callAfter(appearAsync(), callback).forget();
    }

    public void setMove() => setTrigger(MOVE_TRIGGER);

    public void setEatMove() => setTrigger(MOVE_EAT_TRIGGER);

    public void setEat() => setTrigger(EAT_TRIGGER);

    public void setIdleAll() => setBalloonsCount(3).forget();

    public void setIdleLoseOne() => setBalloonsCount(2).forget();

    public void setIdleLoseTwo() => setBalloonsCount(1).forget();

    public void setIdleWin() => setTrigger(IDLE_WIN_TRIGGER);

    public void setWin() => setIdleWin();

    public void setTrigger(string triggerName) => _animator.setTrigger(triggerName);

    public void startBowlPulseAnimation(KittyRiseGoalComponent? goal)
    {
        _goalComponent = goal ?? _goalComponent;
        goal?.startPulseBowlAnimation();
    }

    /// <summary>Calls back when the bowl is empty and ticked off; at once without one.</summary>
    public void startBowlEatAnim(KittyRiseGoalComponent? goal, Action callback) =>
        callAfter(goal == null ? Task.CompletedTask : eat(goal), callback).forget();

    public void appearComplete() => _hasAppeared = true;

    public void ballonPopAnimationCallback(int ballonsPopped) => showPopped(ballonsPopped);

    public void setBalloonsCountCallback() => _isCountShown = true;

    public void bowlOnefish() => _goalComponent?.startMinusOneFishBowlAnimation();

    public void bowlNofish() => _goalComponent?.startEmptyBowlAnimation();

    public void eatComplete()
    {
        _goalComponent?.startCheckMarkAnimation();
        _hasEaten = true;
    }

    public void playSound(string moment) => SoundManager.play(_sounds[moment]);

    protected override void onDisabled()
    {
        _goalComponent = null;
        hideLoseText();
    }

    private static async Task callAfter(Task task, Action callback)
    {
        await task;
        callback();
    }

    private async Task eat(KittyRiseGoalComponent goal)
    {
        (_goalComponent, _hasEaten) = (goal, false);
        setEat();
        await until(() => _hasEaten);
        await pause(CHECKMARK_ANIMATION);
    }

    private Task until(Func<bool> hasHappened) => FlowWaits.until(() => hasHappened() || !isActiveAndEnabled);

    private Task pause(float seconds)
    {
        var end = World.current.clock.time + seconds;
        return until(() => World.current.clock.time >= end);
    }

    private void showLoseText(int totalAmountOfLoses)
    {
        _loseText.text =
            formatLoseText(GameSession.service<ILocalizationManager>().getString(LOSE_TEXT_TAG), totalAmountOfLoses);
        Tween.killAll(_loseImage);
        _loseImage.alpha = 0;
        _loseImage.sceneObject.setActive(true);
        _loseImage.tweenAlpha(1, LOSE_TEXT_TIME);
    }

    private void hideLoseText() => _loseImage.sceneObject.setActive(false);

    private void showPopped(int count)
    {
        _popped = count;
        for (var i = 0; i < _lives.Count; i++)
            _lives[i].sprite = i < _lives.Count - count ? _life : _lostLife;
    }
}
