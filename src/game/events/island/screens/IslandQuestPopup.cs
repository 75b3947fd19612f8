using Velmora.Game.App.Session;
using Velmora.Game.Content.Localization;
using Velmora.Game.Core.Sound;
using Velmora.Game.Core.Time;
using Velmora.Game.Ui.Popups;
using static Velmora.Game.Events.Island.Screens.IslandQuestPopupState;

namespace Velmora.Game.Events.Island.Screens;

/// <summary>The one screen of the island quest: its invitation, the race, and each of its ends.</summary>
public sealed class IslandQuestPopup : UnclosablePopup, IAnimatedPopup
{
    [Field] private SceneObject _introGO = null!;
    [Field] private SceneObject _progressGO = null!;
    [Field] private SceneObject _avatarsAndPlanksGO = null!;
    [Field] private SceneObject _winGO = null!;
    [Field] private SceneObject _failGO = null!;
    [Field] private Label _crystalCount = null!;
    [Field] private Label _rocketCount = null!;
    [Field] private Label _gliderCount = null!;
    [Field] private Label _winDescription = null!;
    [Field] private Label _failDescription1Text = null!;
    [Field] private Label _failDescription2Text = null!;
    [Field] private Image _failPicture = null!;
    [Field] private Dictionary<IslandQuestPopupState, Sprite> _pictures = [];
    [Field] private List<SceneObject> _bubblesGO = [];
    [Field] private IslandQuestMilestoneUIController _planksUIController = null!;
    [Field] private SoundClip? _winSound;

    private Action? _onClaimCallback;
    private IslandQuestPopupState _face;

    private static IslandQuestContext context => GameSession.getModel().getContext<IslandQuestContext>(IslandQuestContext.NAME)!;

    private static IslandQuestStartAfterLoseMonitor waitMonitor =>
        GameSession.getModel().getContext<IslandQuestStartAfterLoseMonitor>(IslandQuestStartAfterLoseMonitor.NAME)!;

    private static IslandQuestData heldData => GameSession.service<IslandQuestDataHolder>().getData();

    public override void setContentData()
    {
        base.setContentData();
        _planksUIController.bubbles = _bubblesGO;
        context.onStateChangeAction += onStateChanged;
        context.onJoinComplete += onJoined;
        onStateChanged(context.state, heldData);
    }

    /// <summary>What the button that collects the treasure calls, once.</summary>
    public void setClaimCallback(Action onClaim) => _onClaimCallback = onClaim;

    public void updateUIState(IslandQuestPopupState state, IslandQuestData data)
    {
        _face = state;
        waitMonitor.onTick -= showWait;
        _introGO.setActive(state == INTRO);
        _progressGO.setActive(state != INTRO);
        _avatarsAndPlanksGO.setActive(state == PROGRESS);
        _winGO.setActive(state == WIN);
        _failGO.setActive(state is LOSE or OUT_OF_TIME);
        if (state == WIN)
            showWin(data);
        if (state == LOSE)
            showLoss(data);
        if (state == OUT_OF_TIME)
            showFailure(OUT_OF_TIME, text("islandQuestTryAgain1"), text(data.isLast ? "islandQuestLast" : "islandQuestTryAgain2"));
    }

    public void showStaticAvatars(IslandQuestData data) => _planksUIController.initializeAvatarsAndPlatforms(data);

    /// <summary>
    /// Plays the step between two states, and then shows the end of the quest if that was it. Ends early when the popup goes.
    /// </summary>
    public async Task showProgress(IslandQuestData data, IslandQuestData previousData)
    {
        updateUIState(PROGRESS, data);
        // After a restart the step is no longer known.
        if (previousData.id == data.id && !previousData.isPlayerWin() && !previousData.isPlayerLost())
            await _planksUIController.showProgress(data, previousData);
        if (isActiveAndEnabled && (data.isPlayerWin() || data.isPlayerLost()))
            updateUIState(data.isPlayerWin() ? WIN : LOSE, data);
    }

    public void onGotItBtnClick() => onCloseClicked();

    public void onCollectClick()
    {
        var onClaim = _onClaimCallback;
        _onClaimCallback = null;
        onClaim?.Invoke();
        onCloseClicked();
    }

    /// <summary>The room can also be taken away with the page open.</summary>
    protected override void onDisabled()
    {
        if (GameSession.getModel() != null!)
        {
            context.onStateChangeAction -= onStateChanged;
            context.onJoinComplete -= onJoined;
            waitMonitor.onTick -= showWait;
        }
        _planksUIController.destroyElements();
        _face = INTRO;
        base.onDisabled();
    }

    private static string text(string key) => GameSession.service<ILocalizationManager>().getString(key);

    /// <summary>
    /// Neither a reply that comes late, nor a popup that comes in after an end whose step has been seen, takes that end off the screen,
    /// and with it the only button.
    /// </summary>
    private void onStateChanged(IslandQuestPopupState state, IslandQuestData data)
    {
        if (_face is not (INTRO or PROGRESS))
            return;
        var isNewHere = _face == INTRO && state == PROGRESS;
        updateUIState(state, data);
        // The player may have set out in another window.
        if (isNewHere)
            showStaticAvatars(data);
    }

    private void onJoined() => showStaticAvatars(heldData);

    private void showWin(IslandQuestData data)
    {
        var reward = data.rewardToApply;
        (_crystalCount.text, _rocketCount.text, _gliderCount.text) = ($"x{reward.crystals}", $"x{reward.rockets}", $"x{reward.gliders}");
        _winDescription.text = string.Format(text("islandQuestWin"), data.getPlayersLeft());
        SoundManager.play(_winSound);
    }

    /// <summary>This face shows every wait, also that after a quest that was won.</summary>
    private void showLoss(IslandQuestData data)
    {
        var (picture, line) = data.isPlayerWin()
            ? (WIN, "islandQuestRest")
            : data.joined ? (LOSE, "islandQuestLoseDescription") : (OUT_OF_TIME, data.isLast ? "islandQuestLast" : "islandQuestNewRafts");
        showFailure(picture, text(line), "");
        if (data.timeToNextEvent == 0)
            return;
        showWait(waitMonitor.secondsLeft);
        waitMonitor.onTick += showWait;
    }

    private void showFailure(IslandQuestPopupState picture, string first, string second) =>
        (_failPicture.sprite, _failDescription1Text.text, _failDescription2Text.text) = (_pictures[picture], first, second);

    private void showWait(int seconds) =>
        _failDescription2Text.text = string.Format(
            text(heldData.isLast ? "islandQuestNewEvents" : "islandQuestLoseTryAgain"), TimeUtils.formatDDHH_HHMMSS(Math.Max(0, seconds)));
}
