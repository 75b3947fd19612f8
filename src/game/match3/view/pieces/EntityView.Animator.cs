using Velmora.Game.Core.Constants;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Pieces;

public sealed partial class EntityView
{
    /// <summary>The layer that plays what happens to a piece. The one below it plays what the piece does when it is left alone.</summary>
    private const string kLayerName = "Transformation Layer";
    private const string FIRST_STATE = "Initial";
    private const string IDLE_STATE = "Idle";
    private const string TIP_CLIP = "SimpleTip";

    [Field] private Animator _animator = null!;

    private bool _isBlocked;

    /// <summary>0 while the piece is held.</summary>
    public float animatorSpeed
    {
        get => _animator.speed;
        set => _animator.speed = value;
    }

    public bool isAnimatorActiveAndEnabled() => _animator is { isInitialized: true, isActiveAndEnabled: true };

    public bool isInAnimatorState(string state) => _animator.stateName(kLayerName) == state;

    /// <summary>Whether the piece does nothing but what it does when it is left alone.</summary>
    public bool isInIdleState() => _animator.stateName() == IDLE_STATE;

    /// <summary>Whether its animations have not begun yet.</summary>
    public bool isInInitialState() => _animator.stateName() == FIRST_STATE;

    public void setBoolParameter(string parameter, bool value) => _animator.setFlag(parameter, value);

    public bool checkCurrentAnimatorStateNameAtTransformationLayer(string nameToCheck) =>
        _animator.clipNames(_animator.layerIndex(kLayerName)) is [var clip] && clip == nameToCheck;

    /// <summary>
    /// Sets a trigger now; it is lost on an animator that doesn't play. <see cref="EntityAnimationComponent"/> waits instead.
    /// </summary>
    public void changeAnimatorState(EntityAnimationTypes state)
    {
        switch (state)
        {
            case EntityAnimationTypes.APPEAR:
                resetAnimationState(EntityAnimationTypes.RESET);
                break;
            case EntityAnimationTypes.DESTROY:
                resetAnimationState(EntityAnimationTypes.APPEAR);
                break;
            case EntityAnimationTypes.RESET_TIP:
                resetAnimationState(EntityAnimationTypes.TIP);
                // With no hint to end, it would wait for the next one and end that.
                if (!checkCurrentAnimatorStateNameAtTransformationLayer(TIP_CLIP))
                    return;
                break;
        }
        if (!isAnimatorActiveAndEnabled())
            return;
        _animator.setTrigger(triggerOf(state));
        // Ice falls with its piece, through portals too. Any other animation of a held piece would stand at its first picture.
        if (state is EntityAnimationTypes.PORTAL_IN or EntityAnimationTypes.PORTAL_OUT)
            animatorSpeed = 1;
        else if (_isBlocked)
            _animator.setTrigger(GameVisualConstants.BLOCK_KEY);
    }

    /// <summary>Tells the animations the hit points.</summary>
    public void changeAnimatorState(int value) => _animator.setNumber(GameVisualConstants.HP_KEY, value);

    /// <summary>Takes back a trigger that has not had its effect yet.</summary>
    public void resetAnimationState(EntityAnimationTypes state)
    {
        if (_animator.isInitialized)
            _animator.resetTrigger(triggerOf(state));
    }

    /// <summary>Gives the piece its animations, and stops them while it is held.</summary>
    public void updateAnimatorController(AnimatorController? currentController, int hp, bool isBlocked)
    {
        _isBlocked = isBlocked;
        setAnimatorController(currentController, hp);
        animatorSpeed = isBlocked ? 0 : 1;
        if (!isBlocked || !isAnimatorActiveAndEnabled())
            return;
        resetAnimationState(EntityAnimationTypes.PORTAL_IN);
        resetAnimationState(EntityAnimationTypes.PORTAL_OUT);
        _animator.play(FIRST_STATE);
        _animator.setTrigger(GameVisualConstants.BLOCK_KEY);
    }

    public void setAnimatorController(AnimatorController? currentController, int hp)
    {
        if (currentController != null && _animator.controller != currentController)
        {
            _animator.controller = currentController;
            _animation.keepSeen(this);
        }
        changeAnimatorState(hp);
    }

    private static string triggerOf(EntityAnimationTypes state) => state switch
    {
        EntityAnimationTypes.APPEAR => AnimationStatesConstants.GEM__APPEAR,
        EntityAnimationTypes.TIP => "tip",
        EntityAnimationTypes.RESET_TIP => "reset_tip",
        EntityAnimationTypes.DESTROY => AnimationStatesConstants.GEM__DESTROY,
        EntityAnimationTypes.PORTAL_IN => PortalAdditionalData.PORTAL_IN_KEY,
        EntityAnimationTypes.PORTAL_OUT => PortalAdditionalData.PORTAL_OUT_KEY,
        _ => "reset",
    };
}
