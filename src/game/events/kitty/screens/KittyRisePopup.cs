using System.Numerics;
using Velmora.Game.Economy.Rewards.Hints;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Events.Kitty.Screens;

/// <summary>The climb. It shows what it is told to, and says when each animation has ended or the popup has gone.</summary>
public sealed class KittyRisePopup : UnclosablePopup, IAnimatedPopup
{
    private const float LVL_PX_SIZE = 100;
    private const float HINT_Y_OFFSET = 0.5f;

    [Field] private KittyRisePopupProgressBarComponent _progressBar = null!;
    [Field] private KittyRisePopupCatAnimationComponent _cat = null!;
    [Field] private KittyRisePopupBackgroundComponent _background = null!;

    /// <summary>Holds all by which the player can leave.</summary>
    [Field] private SceneObject _closeButton = null!;

    private List<int> _rewards = [];
    private KittyRisePopupUtil _util = new([], [], LVL_PX_SIZE);
    private RevealAnimators? _revealAnimators;

    private static Vector2 PIVOT => Vector2.Zero;

    /// <summary>The gift of each platform. They count from the next <see cref="setPlatforms"/> on.</summary>
    public void setRewards(IEnumerable<int> rewards) => _rewards = [.. rewards];

    /// <param name="platforms">The levels from each platform to the next.</param>
    public void setPlatforms(IEnumerable<int> platforms)
    {
        var height = 0;
        _util = new KittyRisePopupUtil([.. platforms.Select(levels => height += levels)], _rewards, LVL_PX_SIZE);
    }

    /// <summary>Prepares a step between two levels.</summary>
    public void initialize(int prevLevel, int curLevel)
    {
        _progressBar.initialize(prevLevel, curLevel, _util);
        _background.initialize(prevLevel, _util, _progressBar.barColumnTransform);
    }

    /// <summary>Puts everything at one level.</summary>
    public void showAt(int lvl)
    {
        initialize(lvl, lvl);
        setProgressBar(lvl);
    }

    public void setProgressBar(int lvl) => _progressBar.startFromLevel(lvl);

    public void setBackgroundPosition(int lvl) => _background.setPosition(lvl);

    public void setMovementBlocked(bool isBlocked) => _background.IsMovementBlockedExternally = isBlocked;

    public void hideCloseButton() => _closeButton.setActive(false);

    public void showCloseButton() => _closeButton.setActive(true);

    public Task setBalloonsCount(int balloonsCount) => _cat.setBalloonsCount(balloonsCount);

    public Task startProgressBarAnimationAsync(int start, int endLvl) => _progressBar.blinkAsync(start, endLvl);

    public void startProgressBarAnimation(int start, int endLvl, Action callback) =>
        startProgressBarAnimationAsync(start, endLvl).GetAwaiter().OnCompleted(callback);

    public Task moveToAsync(int toLevel) => called(done =>
    {
        startCatMoveAnim();
        _background.moveTo(toLevel, done, useCallback: true, isLose: false);
    });

    /// <summary>Ends while the cat is still on her way, so that she arrives eating.</summary>
    public Task moveToPlatformAsync(int toLevel) => called(done =>
    {
        _cat.setEatMove();
        _background.moveToPlatform(toLevel, done, () => _cat.startBowlPulseAnimation(_progressBar.getKittyGoal()));
    });

    /// <summary>Ends while the cat is still falling, so that new balloons catch her.</summary>
    public Task loseMoveToAsync(int lvl) => called(done =>
    {
        _cat.playSound("fall");
        _background.moveTo(lvl, done, useCallback: true, isLose: true);
    });

    public Task startCatBalloonAppearAnimAsync() => _cat.appearAsync();

    public void startCatBalloonAppearAnim(Action callback) => _cat.setAppear(callback);

    public Task startEatBowlAnimationAsync() => called(startEatBowlAnimation);

    public void startEatBowlAnimation(Action callback) => _cat.startBowlEatAnim(_progressBar.getKittyGoal(), callback);

    public async Task playLoseBalloonAnimationAsync(int totalAmountOfLoses)
    {
        await Delay.frame();
        await _cat.loseBalloonAsync(totalAmountOfLoses);
    }

    public void startWinAnimation() => run(startActionWithDelay(0, _cat.setIdleWin));

    public void startCatMoveAnim() => _cat.setMove();

    public void startCatEatAnim() => _cat.setEat();

    public override void onCloseClicked()
    {
        base.onCloseClicked();
        _revealAnimators?.hide();
    }

    protected override void onCreated()
    {
        base.onCreated();
        _progressBar.onGoalClick += showGift;
        _revealAnimators = new RevealAnimators(sceneObject);
    }

    private void showGift(int level, Transform goal)
    {
        foreach (var (_, rewardId) in _util.goals.Zip(_util.rewards).Where(pair => pair.First == level))
            RewardHintController.instance.showRewardHint(rewardId, goal, HINT_Y_OFFSET, PIVOT.X, PIVOT.Y);
    }

    private Task called(Action<Action> start)
    {
        var isDone = false;
        if (isActiveAndEnabled)
            start(() => isDone = true);
        return this.closedOr(() => isDone);
    }
}
