using System.Numerics;
using Velmora.Game.App.Platform;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Localization;
using Velmora.Game.Core.Constants;
using Velmora.Game.Core.Time;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.App.Scenes;

/// <summary>
/// Covers a scene while it comes or goes. In the lobby it also covers the start of the game, and asks a new player to
/// accept the terms.
/// </summary>
public sealed class SceneTransitionScreen : UnclosablePopup
{
    private static readonly Shared<bool> _needShowContactUsBtnOnRoomScene = new();

    private static readonly Shared<bool> _hasSign = new();

    /// <summary>Where the left curtain hangs when nothing of it is seen.</summary>
    private const float OPEN = -1240;

    /// <summary>After so many seconds nobody waits for the curtains any longer, as where something else moves them.</summary>
    private const float PATIENCE = 2;

    private readonly List<Action> _listeners = [];

    [Field] private SceneObject? _contactUsButtonGo;
    [Field] private TermsAndConditions? _termsAndConditions;
    private float _lastPlace = OPEN;

    public event Action? onTermsAndConditionsAccepted;

    /// <summary>Called when the screen covers everything.</summary>
    public Action? onShown { get; set; }

    /// <summary>Called when the screen has gone, before those who waited for it.</summary>
    public Action? onHide { get; set; }

    /// <summary>Whether nothing of the scene is seen, as from its first frame on.</summary>
    public bool isShut { get; private set; }

    public bool NeedToAcceptTermsAndConditions => _termsAndConditions is { isAccepted: false };

    /// <summary>Closes the curtains of the scene, unless something else has, and ends when they cover everything.</summary>
    public static async Task drawCurtains(CancellationToken token = default)
    {
        if (GameSession.Instance?.getPopupManager() is not { } popups
            || popups.getPopup<SceneTransitionScreen>(true) is not { isDestroyed: false } curtains)
            return;
        if (!curtains.IsActiveOnScene || curtains.isHidingNow)
        {
            popups.showPopup<SceneTransitionScreen>();
            curtains.onShown = null;
            curtains.show();
        }
        var latest = World.current.clock.realTime + PATIENCE;
        await Delay.until(() => curtains.isDestroyed || curtains.isShut || World.current.clock.realTime > latest, FramePhase.Animators, token);
    }

    /// <summary>Closes the curtains. Asked for while they still open, they turn round where they are.</summary>
    public void show()
    {
        isShut = false;
        var animator = get<Animator>();
        if (_lastPlace > OPEN)
        {
            sceneObject.child("Left")!.transform.anchoredPosition = new Vector2(_lastPlace, 0);
            sceneObject.child("Right")!.transform.anchoredPosition = new Vector2(-_lastPlace, 0);
            animator?.setFlag("isAjar", true);
            _lastPlace = OPEN;
        }
        animator?.setTrigger(GameVisualConstants.SHOW_TRIGGER_KEY);
    }

    /// <summary>The end of the show animation.</summary>
    public void popupShown()
    {
        isShut = true;
        onShown?.Invoke();
    }

    /// <summary>The sign has come down, and the curtains of the next scene begin with it.</summary>
    public void signSeen() => _hasSign.value = true;

    /// <summary>Calls back when the screen has gone, at once when it isn't there.</summary>
    public void waitUntilHidding(Action? onHidden)
    {
        if (!sceneObject.isActive)
            onHidden?.Invoke();
        else if (onHidden != null)
            _listeners.Add(onHidden);
    }

    public void removeListener(Action onHidden) => _listeners.Remove(onHidden);

    public void activateContactUsButton() => _contactUsButtonGo?.setActive(true);

    public void deactivateContactUsButton() => _contactUsButtonGo?.setActive(false);

    public override void playAppearanceSoundEffect()
    {
    }

    public override void playHiddingSoundEffect()
    {
    }

    public override void hiddingComplete()
    {
        _hasSign.value = false;
        _lastPlace = sceneObject.child("Left")?.transform.anchoredPosition.X ?? OPEN;
        callGuarded(onHide);
        // Who is called may add others, and they are called too.
        for (var i = 0; i < _listeners.Count; i++)
            callGuarded(_listeners[i]);
        _listeners.Clear();
        DebugOptimizationUtil.OnHideTransitionScreen();
        base.hiddingComplete();
        deactivateContactUsButton();
        Pictures.letGoOfHidden();
    }

    protected override void onCreated()
    {
        base.onCreated();
        deactivateContactUsButton();
    }

    protected override void onEnabled()
    {
        base.onEnabled();
        isShut = true;
        get<Animator>()?.setFlag("hasSign", _hasSign.value);
        if (SceneSwitcher.current == nameof(Scenes.Lobby))
        {
            _needShowContactUsBtnOnRoomScene.value = true;
            showContactUs();
            askForTerms();
        }
        else if (SceneSwitcher.current == nameof(Scenes.RoomScene) && _needShowContactUsBtnOnRoomScene.value)
        {
            _needShowContactUsBtnOnRoomScene.value = false;
            showContactUs();
        }
    }

    /// <summary>Until they part nobody misses a picture behind them, and they part for none that isn't whole.</summary>
    protected override void onAfterFrame()
    {
        if (sceneObject.child("Left") is { } left)
            left.get<Image>()!.hidesOthers = left.transform.anchoredPosition.X >= 0;
    }

    /// <summary>Nobody's fault may leave the player behind the curtains.</summary>
    private static void callGuarded(Action? callback)
    {
        try
        {
            callback?.Invoke();
        }
        catch (Exception error)
        {
            Log.exception(error, "end of the curtains");
        }
    }

    /// <summary>The button stays away while nothing answers it.</summary>
    private void showContactUs()
    {
        if (SupportPage.exists)
            activateContactUsButton();
    }

    private void askForTerms()
    {
        if (!NeedToAcceptTermsAndConditions)
            return;
        GameSession.getServiceLocator().waitService<ILocalizationManager>(texts =>
        {
            if (!exists(this) || !exists(_termsAndConditions))
                return;
            _termsAndConditions.show(texts);
            // The sign would fall past them.
            get<Animator>()?.setFlag("asks", true);
            _termsAndConditions.onAcceptClicked += onAccepted;
        });
    }

    private void onAccepted()
    {
        _termsAndConditions!.onAcceptClicked -= onAccepted;
        _termsAndConditions.accept();
        _termsAndConditions.hide();
        get<Animator>()?.setFlag("asks", false);
        onTermsAndConditionsAccepted?.Invoke();
    }
}
