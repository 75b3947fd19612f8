using Velmora.Game.Economy.Rewards;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Level.Steps;

/// <summary>Shows the way to the next gift. The step onto a level is played once; a gift waits for a tap and is then handed on.</summary>
public sealed class LevelStepsPopup : UnclosablePopup
{
    private const string STEP_KEY = "Step";
    private const string NO_MOVE_KEY = "NoMove";
    private const string GIFT_KEY = "hasGift";
    private const string TAP_KEY = "Tap";
    private const string SHOW_ANIM_PREFS_KEY = "ShownAnimationForLevel";

    private static readonly Shared<Func<LevelStepsData>?> _getDataToShow = new();
    private static readonly Shared<Action?> _rewardWillBeShown = new();
    private static readonly Shared<Action<RewardsConfig.RewardItem>?> _showRewardPopup = new();

    [Field] private LevelStepsPopupStatusBar _statusBar = null!;
    [Field] private SceneObject _blockingBackground = null!;
    [Field] private List<Label> _levelNumberElements = [];

    private int _currentLevel;
    private RewardsConfig.RewardItem? _reward;

    public static event Action? rewardWillBeShown
    {
        add => _rewardWillBeShown.value += value;
        remove => _rewardWillBeShown.value -= value;
    }

    /// <summary>Raised when the gift has been opened.</summary>
    public static event Action<RewardsConfig.RewardItem>? showRewardPopup
    {
        add => _showRewardPopup.value += value;
        remove => _showRewardPopup.value -= value;
    }

    /// <summary>Set by whoever opens the popup.</summary>
    public static Func<LevelStepsData>? getDataToShow { get => _getDataToShow.value; set => _getDataToShow.value = value; }

    private Animator animator => get<Animator>()!;

    public void onBackgroundClicked()
    {
        block(true, waitsForTap: false);
        animator.setTrigger(TAP_KEY);
    }

    public void partOfGiftboxAnimationShown() => block(true, waitsForTap: true);

    public void animationNoGiftboxShown()
    {
        block(false, waitsForTap: false);
        allRewardsShown();
    }

    public void animationWithGiftboxShown()
    {
        block(false, waitsForTap: false);
        if (_reward != null)
            _showRewardPopup.value?.Invoke(_reward);
        hiddingComplete();
    }

    public void allRewardsShown()
    {
        World.current.settings.setInt(SHOW_ANIM_PREFS_KEY, _currentLevel);
        World.current.settings.saveSoon();
    }

    protected override void onCreated()
    {
        base.onCreated();
        var settings = World.current.settings;
        if (settings.has(SHOW_ANIM_PREFS_KEY))
            return;
        settings.setInt(SHOW_ANIM_PREFS_KEY, 0);
        settings.saveSoon();
    }

    /// <summary>The animator takes its numbers only once the popup runs.</summary>
    protected override void onEnabled()
    {
        base.onEnabled();
        run(showProgress(getDataToShow?.Invoke()));
    }

    private IEnumerator<Wait> showProgress(LevelStepsData? data)
    {
        block(false, waitsForTap: false);
        if (data?.progress is not { } progress)
            yield break;
        (_currentLevel, _reward) = (progress.currentLevel, data.reward);
        if (_reward != null)
            _rewardWillBeShown.value?.Invoke();
        foreach (var label in _levelNumberElements)
            label.text = (_reward != null ? progress.nextLevel : _currentLevel).ToString();
        _statusBar.setup(progress.startLevel + 1);
        var isNew = World.current.settings.getInt(SHOW_ANIM_PREFS_KEY) != _currentLevel;
        block(isNew, waitsForTap: false);
        yield return Wait.frame;
        animator.setFlag(GIFT_KEY, _reward != null);
        animator.setNumber(isNew ? STEP_KEY : NO_MOVE_KEY, Math.Max(1, _currentLevel - progress.startLevel));
    }

    private void block(bool takesTouches, bool waitsForTap)
    {
        _blockingBackground.get<Image>()!.enabled = takesTouches;
        _blockingBackground.get<Button>()!.enabled = waitsForTap;
    }
}
