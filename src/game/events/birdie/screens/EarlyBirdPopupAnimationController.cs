using Velmora.Game.Account.Progress;

namespace Velmora.Game.Events.Birdie.Screens;

/// <summary>Lets the bird fly from the branch on which it was last seen to the one that the streak has reached.</summary>
public sealed class EarlyBirdPopupAnimationController : Component
{
    public const string BRANCH = "Branch";
    public const string TRANSITION = "Transition";
    public const string BIRD_LOSE_TRANSITION = "Transition_5_0";
    public const float BIRD_LOSE_TRANSITION_DURATION = 1;

    /// <summary>After so many seconds a flight counts as ended, even though its clip has not said so.</summary>
    private const float LONGEST_TRANSITION = 6;

    [Field] private Animator _birdAnimator = null!;
    [Field] private ParticleEffect? _feathers;

    private BirdieBountyPersistenceData _playerData = new();
    private int _eventID;
    private bool _isFlying;

    public void initialize(BirdieBountyPersistenceData data, int eventID)
    {
        (_playerData, _eventID) = (data, eventID);
        perch(Math.Min(data.prevPosition, data.currentPosition));
    }

    /// <summary>Ends when the bird has landed, or the popup is gone.</summary>
    public async Task playAnimation()
    {
        var (from, to, flies) =
            (_playerData.prevPosition, _playerData.currentPosition, _playerData.needToShowTransitionAnimation(_eventID));
        // Also after a lost streak, or the wins of the next would go unseen.
        _playerData.prevPosition = to;
        perch(flies ? from : to);
        if (!flies)
            return;
        _birdAnimator.setTrigger($"{TRANSITION}_{from}_{to}");
        _isFlying = true;
        var end = World.current.clock.time + LONGEST_TRANSITION;
        await Delay.until(() => !_isFlying || !exists(this) || !sceneObject.isActive || World.current.clock.time > end);
    }

    public Task playLoseTransition() => fall(BIRD_LOSE_TRANSITION);

    /// <summary>The bird falls from the branch on which it sits, before it has reached its feeder.</summary>
    public Task playFallFromBranch() => fall($"{TRANSITION}_{_playerData.prevPosition}_0");

    /// <summary>The end of each flight's clip.</summary>
    public void birdTransitionComplete() => _isFlying = false;

    /// <summary>The bird has landed.</summary>
    public void scatter() => _feathers?.play();

    private Task fall(string transition)
    {
        _playerData.prevPosition = _playerData.currentPosition = 0;
        dropTriggers();
        _birdAnimator.setTrigger(transition);
        return Delay.seconds(BIRD_LOSE_TRANSITION_DURATION, FramePhase.Frame);
    }

    private void perch(int branch)
    {
        dropTriggers();
        _birdAnimator.setTrigger(BRANCH + branch);
    }

    private void dropTriggers()
    {
        foreach (var parameter in _birdAnimator.parameters)
            _birdAnimator.resetTrigger(parameter.name);
    }
}
