/*
 * Holds the bindable state of the meter and changes it on events from outside. The charger drives
 * progress and the bar's tweens, the trigger point starts the cooling, the start of a level
 * decides whether the meter shows, and the controller supplies server data through fill. Views
 * take part through named entries: they offer functions that find their elements, and call the
 * commands set in the constructor.
 */
using System.Numerics;
using Velmora.Game.Account.Levels;
using Velmora.Game.Core.Events;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Booster.Activation;
using Velmora.Game.Events.Booster.Charge;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Game.Ui.Binding;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Events.Booster.Screens;

/// <summary>The meter beside the field: its charge, its state, the bonus to come and its help.</summary>
public sealed class BoosterBonusContext : DataContext
{
    public const string NAME = "boosterBonus";

    private const float BAR_FILL_SIZE = 171;
    private const float BLACK_LINE_DEFAULT_POSITION = -83;
    private const float MIN_SIZE_FOR_BLACK_LINE = 0;
    private const float MAX_SIZE_FOR_BLACK_LINE = 0.95f;
    private const float DelayToHideHelp = 2;
    private const float TIME_TO_COOL = 3;
    private const float TIME_TO_FILL = 0.5f;

    private readonly BoosterBonusSelector _selector;
    private readonly ILevelInfoProvider _levelInfoProvider;

    [InjectFromServiceLocator] private readonly IEventManager _eventManager = null!;

    private BoosterBonusData _data = BoosterBonusData.Empty;
    private DelayedCall? _helpHiding;

    public BoosterBonusContext(
        Func<IPopupManager> getPopupManager, BoosterBonusSelector boosterBonusProvider, BoosterBonusCharger boosterBonusCharger,
        IGameTriggerpoint activateTriggerPoint, ILevelInfoProvider levelInfoProvider)
    {
        (_selector, _levelInfoProvider) = (boosterBonusProvider, levelInfoProvider);
        boosterBonusCharger.onChangedCharge += onChangedCharge;
        // Works this early because the selector makes its first choice in its own constructor.
        updateIcon();
        (enabled, helpShown, progress, coolingProgress, state, saturation, bonusIcon) = (false, false, 0, 1, PBStates.Fill, 0, false);
        this["openBoosterBonus"] = () => { getPopupManager().showPopup<BoosterBonusPopup>(); };
        this["showHelp"] = (Action)showHelp;
        this["activate"] = (Action)activate;
        this["showBonusIconCommand"] = static () => { };
        activateTriggerPoint.fulfilled += onActivated;
    }

    /// <summary>Whether the meter is shown. It charges and pays out also while it is not.</summary>
    public bool enabled { get => getValue<bool>(); private set => setValue(value); }

    public bool helpShown { get => getValue<bool>(); private set => setValue(value); }

    public float progress { get => getValue<float>(); private set => setValue(value); }

    public float coolingProgress { get => getValue<float>(); private set => setValue(value); }

    public PBStates state { get => getValue<PBStates>(); private set => setValue(value); }

    public float saturation { get => getValue<float>(); private set => setValue(value); }

    public BonusIcon icon { get => getValue<BonusIcon>(); private set => setValue(value); }

    public bool bonusIcon { get => getValue<bool>(); private set => setValue(value); }

    public bool blackLineEnabled { get => getValue<bool>(); private set => setValue(value); }

    /// <summary>For a view that moves the line by itself: nothing here sets it.</summary>
    public float blackLineProgress { get => getValue<float>(); set => setValue(value); }

    /// <summary>
    /// A single bonus is matched by type, a pair by its length alone: a bomb gives Bomb, a bomb
    /// with a rocket gives RocketPlusGlider. An empty list gives None.
    /// </summary>
    public static BonusIcon getIcon(IReadOnlyList<BonusTypes> bonuses) => bonuses switch
    {
        [BonusTypes.ROCKET_H] => BonusIcon.RocketH,
        [BonusTypes.ROCKET_V] => BonusIcon.RocketV,
        [BonusTypes.BOMB] => BonusIcon.Bomb,
        [_, _] => BonusIcon.RocketPlusGlider,
        _ => BonusIcon.None,
    };

    /// <summary>
    /// Also closes an open help. The data is kept because each level start decides anew whether the
    /// meter shows.
    /// </summary>
    public void fill(BoosterBonusData data) => (_data, enabled, helpShown) = (data, data.active, false);

    public void updateIcon() => icon = getIcon(_selector.getCurrentBonuses());

    /// <summary>Where the bonuses set out.</summary>
    public Vector3 getIconPosition() => (this["getPosition"] as Func<Vector3>)?.Invoke() ?? Vector3.Zero;

    /// <summary>The message comes for every level, whichever controller plays it.</summary>
    [OnFieldsInjected]
    private void onInitialized() => _eventManager.addListener(GameSceneEvents.LevelStarted, onLevelStarted);

    private void onLevelStarted()
    {
        // The bonus must be active and the level one of the two complexities; with no current
        // level the pattern fails and the meter is hidden.
        enabled = _data.active && _levelInfoProvider.currentLevel?.levelComplexity is LevelComplexity.HARD or LevelComplexity.TOO_HARD;
        startCooling();
        bonusIcon = false;
    }

    private void onActivated()
    {
        // The charge reset on the same event leaves state and trigger alone, so Cooling holds
        // whichever handler runs first.
        state = PBStates.Cooling;
        this["trigger"] = ProgressBarTriggers.Cooldown;
        startCooling();
        bonusIcon = false;
        // Shows what the selector holds at this moment, so a new choice appears here if an earlier
        // handler of the event has made it.
        updateIcon();
    }

    private void startCooling()
    {
        // Goes from 0 straight to 1 after three seconds; no values in between are set here.
        coolingProgress = 0;
        World.current.delays.add(TIME_TO_COOL, true, () => (state, coolingProgress) = (PBStates.Fill, 1));
    }

    private void onChangedCharge(float charge)
    {
        // Exact comparison works because the charger caps the charge at the full amount, and a
        // number divided by itself is exactly 1.
        var isFull = charge == 1;
        // Set before the calls below, which read progress rather than take the charge as an
        // argument.
        progress = charge;
        fillImage("fillTransform");
        fillImage("energyIconTransform");
        moveBlackLine();
        saturation = isFull ? 1 : 0;
        if (isFull)
            state = PBStates.Ready;
        // Zero comes from a reset, which must not replace the Cooldown trigger with Active.
        if (charge == 0)
            return;
        this["trigger"] = isFull ? ProgressBarTriggers.Full : ProgressBarTriggers.Active;
        // Clears the opposite trigger, so that Full and Active are not both left pending.
        this["resetTrigger"] = isFull ? ProgressBarTriggers.Active : ProgressBarTriggers.Full;
    }

    /// <summary>
    /// Gives null when the entry holds no such function or the function finds nothing; the callers
    /// then skip the animation while the bound values still change.
    /// </summary>
    private Transform? findElement(string name) => (this[name] as Func<Transform?>)?.Invoke();

    private void fillImage(string name)
    {
        if (findElement(name)?.sceneObject.get<Image>() is not { } image)
            return;
        // Stops the tween of the previous move, which would otherwise pull the same image towards
        // an older value.
        Tween.killAll(image);
        image.tweenFill(progress, TIME_TO_FILL).ease(Ease.Flash);
    }

    private void moveBlackLine()
    {
        // The line marks the edge of a partly filled bar, so it is hidden when empty and above
        // 0.95. At half charge it moves to 0.5 * 171 - 83 = 2.5; when hidden it jumps back to -83,
        // ready for the next fill.
        blackLineEnabled = progress is > MIN_SIZE_FOR_BLACK_LINE and <= MAX_SIZE_FOR_BLACK_LINE;
        if (findElement("blackLineTransform") is not { } line)
            return;
        Tween.killAll(line);
        if (blackLineEnabled)
            line.tweenAnchoredPosition(line.anchoredPosition with { X = progress * BAR_FILL_SIZE + BLACK_LINE_DEFAULT_POSITION },
                TIME_TO_FILL).ease(Ease.Flash);
        else
            line.anchoredPosition = line.anchoredPosition with { X = BLACK_LINE_DEFAULT_POSITION };
    }

    /// <summary>
    /// Does nothing on a full meter, since the payout starts by itself through the trigger point.
    /// </summary>
    private void activate()
    {
        if (progress != 1)
            showHelp();
    }

    private void showHelp()
    {
        helpShown = !helpShown;
        // Without this an old timer could close a help opened later: opened at 0 seconds, closed
        // at 1 and opened again at 1.5, it stays until 3.5 instead of vanishing at 2.
        _helpHiding?.cancel();
        _helpHiding = helpShown ? World.current.delays.add(DelayToHideHelp, true, () => helpShown = false) : null;
    }
}
