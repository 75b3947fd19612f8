/*
 * Shows the race and plays it: the swimming, the prizes, the marks of those who have arrived and
 * the pulsing claim icon. setStartPosition comes first, since it collects the lane items and gives
 * them their records; movePlayers then lets those with a new score swim while the chests change
 * lanes. Marking the player's own arrival sets _winIndex, which playPulseAnimation prefers to the
 * place it is given. Disabling the popup ends the pulse and forgets the index.
 */
using System.Numerics;
using Velmora.Game.Core.Sound;
using Velmora.Game.Core.Ui;
using Velmora.Game.Economy.Rewards.Hints;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework;
using Velmora.Game.Ui.Binding.Lists;
using Velmora.Game.Ui.Popups;
using static Velmora.Game.Events.Seahorse.Screens.SeahorseRacePlayerItem;

namespace Velmora.Game.Events.Seahorse.Screens;

/// <summary>The reef with its five lanes, the intro and the podium.</summary>
public sealed class SeahorseRacePopup : UnclosablePopup, IAnimatedPopup
{
    private const float PULSE_SCALE = 1.1f;
    private const float PULSE_TIME = 0.5f;
    private const int FOR_EVER = -1;

    /// <summary>The player first sees where everybody was, and afterwards where they are.</summary>
    private const float PAUSE = 0.6f;

    private static readonly Vector2 PIVOT = new(1, 0);

    [Field] private AbstractBindList _bindList = null!;
    [Field] private SeahorseRaceChestsMovingComponent _chestMovingComponent = null!;
    [Field] private List<Image> _youWonIcons = [];
    [Field] private List<Image> _claimedIcons = [];
    [Field] private List<Image> _claimIcons = [];
    [Field] private SceneObject _claimButton = null!;
    [Field] private SoundClip? _startSound;
    [Field] private SoundClip? _swimSound;
    [Field] private SoundClip? _finishSound;

    private List<SeahorseRacePlayerItem> _items = [];
    private List<UIRevealAnimator> _revealAnimators = [];
    private IReadOnlyList<int> _rewards = [];
    /// <summary>
    /// The player's place from 0, or -1 while it isn't known. showClaim indexes two lists with it,
    /// so it must be in range by then.
    /// </summary>
    private int _winIndex = -1;
    private Tween? _pulseTween;
    private Action? _clickOnClaimAction;

    /// <summary>Puts seahorses and prizes where the player last saw them.</summary>
    public void setStartPosition(List<SeahorseDataPlayerItemData> records, int raceSize)
    {
        _items = _bindList.sceneObject.getAllInChildren<SeahorseRacePlayerItem>();
        foreach (var mark in _claimedIcons.Concat(_youWonIcons))
            mark.sceneObject.setActive(false);
        _chestMovingComponent.initializeChests(records);
        // Lanes and records are paired by index, so both must be in the same order; what is left
        // over on either side is ignored.
        foreach (var (item, record) in _items.Zip(records))
            item.setupData(record, raceSize);
        // Marks those who had arrived before; a racer who is still to swim gets the mark from
        // swim, on arrival.
        _items.FindAll(static item => item.isGoalReached() && !item.isNeedMove()).ForEach(markPrize);
    }

    /// <param name="rewards">That of the first place first.</param>
    public void setRewards(IReadOnlyList<int> rewards) => _rewards = rewards;

    public async Task movePlayers()
    {
        var swimmers = _items.FindAll(static item => item.isNeedMove());
        // With no new score the chests stay where they are as well.
        if (swimmers.Count == 0)
            return;
        await this.closedOrAfter(PAUSE);
        if (!IsActiveOnScene)
            return;
        SoundManager.play(_swimSound);
        _chestMovingComponent.moveChests();
        await Task.WhenAll(swimmers.ConvertAll(swim));
        await this.closedOrAfter(PAUSE);
    }

    public void playPulseAnimation(Action onClaimClick, int playerPosition)
    {
        _clickOnClaimAction = onClaimClick;
        // Falls back on the given place if no valid one was marked, and clamps it: with three
        // icons, place 5 gives index 2.
        if (_winIndex < 0 || _winIndex >= _claimIcons.Count)
            _winIndex = Math.Clamp(playerPosition - 1, 0, _claimIcons.Count - 1);
        showClaim(true);
        // A killed pulse leaves the icon at whatever size it had just then, so the next one sets
        // it back first.
        _claimIcons[_winIndex].transform.localScale = Vector3.One;
        _pulseTween = _claimIcons[_winIndex].transform.tweenScale(PULSE_SCALE, PULSE_TIME).loops(FOR_EVER, yoYo: true);
    }

    public void onClaimClick()
    {
        // stopPulse is true once for each pulse, so a second press doesn't claim again.
        if (stopPulse())
            _clickOnClaimAction?.Invoke();
    }

    /// <param name="place">From 1.</param>
    public void chestClick(int place)
    {
        // Until setRewards has been called the list is empty, and a press shows nothing.
        if (place >= 1 && place <= _rewards.Count && _chestMovingComponent.getChest(place) is { } chest)
            RewardHintController.instance.showRewardHint(
                _rewards[place - 1], chest.transform, EventGifts.HINT_Y_OFFSET, PIVOT.X, PIVOT.Y);
    }

    public Task playTransitionFromIntroToLeaderboardState()
    {
        SoundManager.play(_startSound);
        return Task.WhenAll(_revealAnimators.ConvertAll(static part => part.showAsync()));
    }

    public override void onCloseClicked()
    {
        base.onCloseClicked();
        _revealAnimators.ForEach(static part => part.hide());
    }

    protected override void onCreated()
    {
        base.onCreated();
        _revealAnimators = sceneObject.getAllInChildren<UIRevealAnimator>(includeInactive: true);
    }

    protected override void onDisabled()
    {
        // Has to come before the index is reset: stopPulse swaps the icons at _winIndex, and -1
        // would throw.
        stopPulse();
        _winIndex = -1;
        base.onDisabled();
    }

    private async Task swim(SeahorseRacePlayerItem item)
    {
        await item.move();
        // The popup may have closed during the swim; then there is neither sound nor mark.
        if (!item.isGoalReached() || !IsActiveOnScene)
            return;
        SoundManager.play(_finishSound);
        markPrize(item);
    }

    /// <summary>
    /// A place beyond the icons gets no mark: with three icons, place 4 finds nothing at index 3.
    /// </summary>
    private void markPrize(SeahorseRacePlayerItem item)
    {
        (item.isMe() ? _youWonIcons : _claimedIcons).ElementAtOrDefault(item.getPosition() - 1)?.sceneObject.setActive(true);
        if (item.isMe())
            _winIndex = item.getPosition() - 1;
    }

    /// <returns>Whether there was one.</returns>
    private bool stopPulse()
    {
        if (_pulseTween is not { } pulse)
            return false;
        pulse.kill();
        _pulseTween = null;
        showClaim(false);
        return true;
    }

    private void showClaim(bool isShown)
    {
        _claimIcons[_winIndex].sceneObject.setActive(isShown);
        _youWonIcons[_winIndex].sceneObject.setActive(!isShown);
        _claimButton.setActive(isShown);
    }
}
