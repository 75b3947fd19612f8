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

    /// <summary>In so many parts a picture's width is looked at to see where its margins end.</summary>
    private const int COLUMNS = 32;

    [Field] private Image _image = null!;
    [Field] private Image _completeCheckmark = null!;
    [Field] private Label _label = null!;
    [Field] private Animator? _checkmarkAnimator;
    [Field] private Animator? _animatorComp;
    [Field] private Transform _transformComp = null!;

    /// <summary>What a large icon may fill of the panel's width.</summary>
    [Field] private Transform _room = null!;

    [Field] private List<LeftPanelTarget> _anotherTargets = [];

    private bool _isRemovable;
    private bool _isGrass;
    private bool _isCrystal;
    private float? _usualPlace;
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
        _image.transform.sizeDelta = new Vector2(sizeOf(target));
        fitIntoPanel();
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

    /// <summary>A large icon that is as wide as it may be steps aside, and gets smaller if that isn't enough.</summary>
    private void fitIntoPanel()
    {
        var icon = _image.transform;
        var place = _usualPlace ??= icon.anchoredPosition.X;
        _fit = 1;
        if (icon.sizeDelta.X > USUAL_SIZE && _image.sprite is { } picture)
        {
            var (left, right) = findEdges(picture);
            var width = icon.sizeDelta.X * Math.Min(1, picture.width / (float)picture.height);
            var room = _room.rect.width;
            _fit = Math.Min(1, room / (width * (right - left)));
            var (first, last) = (_room.anchoredPosition.X - room / 2, _room.anchoredPosition.X + room / 2);
            place = Math.Max(Math.Min(place, last - (right - 0.5f) * width * _fit), first - (left - 0.5f) * width * _fit);
        }
        icon.anchoredPosition = icon.anchoredPosition with { X = place };
        swelling = 1;
    }

    /// <summary>Where a picture begins and ends between its margins, from 0 to 1.</summary>
    private static (float left, float right) findEdges(Sprite picture)
    {
        var (first, last) = (0, COLUMNS - 1);
        while (first < last && isEmpty(first))
            first++;
        while (last > first && isEmpty(last))
            last--;
        return (first / (float)COLUMNS, (last + 1) / (float)COLUMNS);

        bool isEmpty(int column)
        {
            for (var row = 0; row < COLUMNS; row++)
                if (picture.isSolidAt(new Vector2(column + 0.5f, row + 0.5f) / COLUMNS))
                    return false;
            return true;
        }
    }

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
