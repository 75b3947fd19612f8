using System.Numerics;
using Velmora.Game.Account.Levels;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Constants;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;

namespace Velmora.Game.Level.Panels;

/// <summary>One goal on the left panel. It counts what has arrived, not what was hit.</summary>
public sealed class LeftPanelTarget : Component
{
    private const float USUAL_SIZE = 90;
    private const float LARGE_SIZE = 126;
    private const float COLORED_BOX_SIZE = 130;

    [Field] private Image _image = null!;
    [Field] private Image _completeCheckmark = null!;
    [Field] private Label _label = null!;
    [Field] private Animator? _checkmarkAnimator;
    [Field] private Animator? _animatorComp;
    [Field] private Transform _transformComp = null!;
    [Field] private List<LeftPanelTarget> _anotherTargets = [];

    private bool _isRemovable;
    private bool _isGrass;
    private bool _isCrystal;

    /// <summary>Large icons may be higher than the others, but not wider: they would stick out of the panel.</summary>
    private float _fit = 1;

    public int currentValue { get; private set; }

    /// <summary>At this number a goal that collects is reached.</summary>
    public int maxValue { get; private set; }

    public Transform targetTransform => _transformComp;

    /// <summary>By how much a hit blows the icon up.</summary>
    public float swelling
    {
        get;
        set
        {
            field = value;
            _image.transform.localScale = new Vector3(_fit * value);
        }
    } = 1;

    private Animator? checkmarkAnimator => _checkmarkAnimator ??= _completeCheckmark.get<Animator>();

    /// <summary>Empties the slot and takes it off the panel.</summary>
    public void setDefaultValue()
    {
        _image.sprite = null;
        _label.text = "";
        _isRemovable = false;
        currentValue = 0;
        maxValue = 0;
        hide();
    }

    public void setup(Target target, Sprite? icon)
    {
        showCheckmark(false);
        sceneObject.setActive(true);
        _isRemovable = target.isRemovable();
        _isGrass = _isRemovable && target.isGrass();
        _isCrystal = target.isCrystal();
        var given = _isCrystal ? getCrystalsReward() : 0;
        currentValue = _isRemovable ? target.limitCount - target.currentCount : given + target.currentCount;
        maxValue = given + target.limitCount;
        showCount();
        if (isTargetComplete())
            complete();
        _image.sprite = icon;
        var size = sizeOf(target);
        _image.transform.sizeDelta = new Vector2(size);
        _fit = size == LARGE_SIZE && icon != null ? Math.Min(1, USUAL_SIZE / LARGE_SIZE * Math.Max(1, icon.height / (float)icon.width)) : 1;
        swelling = 1;
    }

    /// <summary>One more has arrived.</summary>
    public void updateView()
    {
        currentValue += _isRemovable ? -1 : 1;
        showCount();
        if (isTargetComplete())
            complete();
    }

    public bool isTargetComplete()
    {
        if (!_isRemovable)
            return currentValue >= maxValue;
        // Bushes that are still there will leave more grass.
        return currentValue <= 0 && !(_isGrass && _anotherTargets.Exists(static other => other.hasMoreCatBush()));
    }

    public bool hasMoreCatBush() =>
        GameSession.findService<ILevelController>()?.levelModel is { isFieldCreated: true } level
        && Array.Exists(level.getAllCells(), static cell => cell.hasModifier(CellModifierTypes.CAT_BUSH));

    public void showTargetHit()
    {
        if (_animatorComp is { isActiveAndEnabled: true })
            _animatorComp.setTrigger(GameVisualConstants.HIT_TRIGGER_KEY);
    }

    public void hide() => sceneObject.setActive(false);

    /// <summary>The icon: what flies to this goal lands there.</summary>
    public Transform getTargetTransform() => _image.transform;

    /// <summary>The crystals that a bonus level pays before any is collected.</summary>
    public int getCrystalsReward() =>
        GameSession.findService<IConfigProvider>()?.getConfig<BonusLevelsConfig>().getCrystalsReward() ?? 0;

    private static float sizeOf(Target target) => target.isRemovable()
        ? target.removeGoal switch
        {
            Target.RemoveTypes.HIDDEN_STATUE or Target.RemoveTypes.SPECIAL_ITEM => LARGE_SIZE,
            Target.RemoveTypes.COLORED_WOOD_BOX => COLORED_BOX_SIZE,
            _ => USUAL_SIZE,
        }
        : USUAL_SIZE;

    private void showCount() => _label.text = (_isRemovable || _isCrystal ? currentValue : maxValue - currentValue).ToString();

    private void complete()
    {
        _label.text = "";
        showCheckmark(true);
    }

    private void showCheckmark(bool isShown)
    {
        _completeCheckmark.enabled = isShown;
        if (checkmarkAnimator is { } animator)
            animator.enabled = isShown;
    }
}
