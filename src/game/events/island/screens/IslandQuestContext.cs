/*
 * Holds the values that the quest's popup is bound to. The flows open it through
 * showPopupWithState() or showPopupWithWinAnimations(), fillContext() turns quest data into face,
 * counts and flags, and the "startQuest" action joins on the server. The close button is shared
 * between them: a flow hides it, and the flow itself, a finished attempt to join or the data of a
 * running race brings it back.
 */
using Velmora.Game.Core.Device;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework.Moments;
using Velmora.Game.Events.Framework.Selection;
using Velmora.Game.Events.Framework.Status;
using Velmora.Game.Ui.Binding;
using Velmora.Game.Ui.Popups;
using ActionType = Velmora.Game.Events.Island.GetIslandQuestEventCommand.ActionType;

namespace Velmora.Game.Events.Island.Screens;

/// <summary>Opens the quest's popup, gives it its counts, and joins when the player sets out.</summary>
public sealed class IslandQuestContext : DataContext
{
    public const string NAME = "IslandQuest";

    private readonly Func<IPopupManager> _getPopupManager;

    [InjectFromServiceLocator] private readonly IIslandQuestDataRequester _requester = null!;
    [InjectFromServiceLocator] private readonly IEventsStatusRequester _eventsStatusRequester = null!;
    [InjectFromServiceLocator] private readonly IEventsDataHolder _eventsDataHolder = null!;
    [InjectFromServiceLocator] private readonly IDeviceIdentifierProvider _deviceIdentifierProvider = null!;

    /// <summary>
    /// True from the press until the attempt has ended, so that a second press sends no second
    /// request.
    /// </summary>
    private bool _isJoining;

    public IslandQuestContext(Func<IPopupManager> getPopupManager, IslandQuestStartAfterLoseMonitor waitMonitor)
    {
        _getPopupManager = getPopupManager;
        // The end of the countdown does not change the quest data by itself; the server has to be
        // asked for the new state. Nobody waits for this request.
        waitMonitor.onExpired += () => _requester.requestAsync(ActionType.Status).forget();
        showCloseButton();
        this["maxPlatform"] = IslandQuestData.MAX_PLATFORMS;
        this["startQuest"] = () => startQuest().forget();
        this["play"] = () =>
        {
            hidePopup();
            model?.runCommand(PlayWithEvents.COMMAND);
        };
    }

    /// <summary>Raised with each state of a quest that the player is on.</summary>
    public event Action<IslandQuestPopupState, IslandQuestData>? onStateChangeAction;

    /// <summary>
    /// Raised when the reply to a join says that the player is on the quest, once the check for
    /// lateness has ended too.
    /// </summary>
    public event Action? onJoinComplete;

    /// <summary>The face with which the popup opens.</summary>
    public IslandQuestPopupState state { get => getValue<IslandQuestPopupState>(); private set => setValue(value); }

    public bool closeButtonVisibility { get => getValue<bool>(); private set => setValue(value); }

    public int currentPlatform { get => getValue<int>(); private set => setValue(value); }

    /// <summary>How many are still in the race.</summary>
    public int playersCount { get => getValue<int>(); private set => setValue(value); }

    public int totalPlayersCount { get => getValue<int>(); private set => setValue(value); }

    /// <summary>
    /// False while the player waits for the next quest, even if the data counts as active.
    /// </summary>
    public bool active { get => getValue<bool>(); private set => setValue(value); }

    public bool loseTimerActive { get => getValue<bool>(); private set => setValue(value); }

    public IslandQuestPopup? showPopupWithState(IslandQuestPopupState newState)
    {
        // Set before the popup is shown, since it decides the face that opens.
        state = newState;
        return _getPopupManager().showPopup<IslandQuestPopup>();
    }

    /// <summary>Shows the step that has ended the quest, and then the face of that end.</summary>
    public IslandQuestPopup? showPopupWithWinAnimations(IslandQuestData data, IslandQuestData previousData, Action collectClickCallback)
    {
        // Null where the manager gives no popup; the callback and the animation are then left out.
        // The animation is not awaited here, so the caller waits on the returned popup instead.
        var popup = showPopupWithState(IslandQuestPopupState.PROGRESS);
        popup?.setClaimCallback(collectClickCallback);
        popup?.showProgress(data, previousData).forget();
        return popup;
    }

    public void hidePopup() => _getPopupManager().hideIfOpen<IslandQuestPopup>();

    public void hideCloseButton() => closeButtonVisibility = false;

    public void showCloseButton() => closeButtonVisibility = true;

    public void fillContext(IslandQuestData data)
    {
        // With 30 in timeToNextEvent, active becomes false, the face is LOSE and the counts are
        // filled, but onStateChangeAction is not raised.
        var isWaiting = data.timeToNextEvent > 0;
        (active, loseTimerActive) = (data.isActive() && !isWaiting, false);
        // The two flags above are already up to date here; the face and the counts keep their last
        // values.
        if (!data.available)
            return;
        // Waiting is tested first, so it wins over a quest that is still marked as joined.
        state = isWaiting ? IslandQuestPopupState.LOSE : data.joined ? IslandQuestPopupState.PROGRESS : IslandQuestPopupState.INTRO;
        if (state == IslandQuestPopupState.INTRO)
            return;
        (currentPlatform, playersCount, totalPlayersCount) =
            (data.getPlatformFor(_deviceIdentifierProvider.getDeviceId()), data.getPlayersLeft(), data.getTotalPlayers());
        if (isWaiting)
            return;
        // Nothing is left to wait for on the page of a race that goes on, also where the player has set out in another window.
        if (!data.isPlayerWin() && !data.isPlayerLost())
            showCloseButton();
        // Only the PROGRESS face gets this far, as INTRO and waiting have returned above.
        onStateChangeAction?.Invoke(state, data);
    }

    /// <summary>Who could not join may leave, or try again.</summary>
    private async Task startQuest()
    {
        if (_isJoining)
            return;
        _isJoining = true;
        // The wait has a limit, so a server that does not answer cannot keep the button locked and
        // the popup without a way out.
        await join().patiently();
        _isJoining = false;
        showCloseButton();
    }

    private async Task join()
    {
        // Taken before the request, so that lateness is judged by the invitation the player
        // answered and not by a status that has changed meanwhile.
        var invitation = _eventsDataHolder.getEventData(GameEventType.IslandQuest);
        var data = await _requester.requestAsync(ActionType.Join);
        var isTooLate = await _eventsStatusRequester.isTooLate(invitation);
        // Having joined counts before being late. If neither holds, the popup stays open and
        // startQuest() gives back the close button for another try.
        if (data.joined)
        {
            onJoinComplete?.Invoke();
        }
        else if (isTooLate)
        {
            hidePopup();
            LateInvitation.tell();
        }
    }
}
