using System.Numerics;
using Velmora.Game.Core.Ui;
using Velmora.Game.Rooms.Scene;
using Velmora.Game.Rooms.Scene.Cameras;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Rooms.Screens.Story;

/// <summary>The stage of the stories: a character with a bubble at each side, and a tap anywhere goes on.</summary>
public sealed class StoryDialogPopup : UnclosablePopup
{
    public const float BUBBLE_SIZE_TABLET = 840;
    public const float BUBBLE_SIZE_PHONE = 1100;

    /// <summary>Shade enough to tell who is silent; at half the light, dark hair and skin turn black.</summary>
    private const float DimmCoef = 0.75f;

    private const float FadeDuration = 0.2f;
    private const float AppearDuration = 0.2f;
    private const float CharacterMinScale = 0.93f;
    private const float WIDEST_SQUARE_SCREEN = 1.6f;

    /// <summary>So much of a thing may a bubble hide while it is talked about, and so much a speaker.</summary>
    private const float MUCH = 0.25f;
    private const float LITTLE = 0.1f;

    /// <summary>The height of a bubble beside the speaker's face, over a thing at the foot of the room.</summary>
    private const float HIGH_BUBBLE = 500;

    /// <summary>How much of the stage a character covers, without the air around the figure.</summary>
    private static readonly Vector2 _figure = new(400, 620);

    /// <summary>What the bubbles cover where they usually are, in parts of the screen.</summary>
    private static readonly Rect _usualPlace = Rect.fromCorners(new Vector2(0.2f, 0), new Vector2(0.8f, 0.32f));

    [Field] public Image rightCharacter = null!;
    [Field] public Image leftCharacter = null!;
    [Field] private Transform rightBubble = null!;
    [Field] private Transform leftBubble = null!;
    [Field] private Label rightText = null!;
    [Field] private Label leftText = null!;
    [Field] private TextRevealEffect rightRevealEffect = null!;
    [Field] private TextRevealEffect leftRevealEffect = null!;
    [Field] private Label rightName = null!;
    [Field] private Label leftName = null!;
    [Field] private FilmicShades filmicShades = null!;
    [Field] public Button dialogTouchZone = null!;
    [Field] public SceneObject scrollObject = null!;
    [Field] public Transform scrollContent = null!;
    [Field] private Image _background = null!;

    private float _characterInitialScale = 1;
    private float _usualHeight;

    public event Action? onHideCharacter;

    public event Action? onShowCharacter;

    /// <summary>Whether a click would only show the rest of a phrase.</summary>
    public bool isWriting => leftRevealEffect.isWriting || rightRevealEffect.isWriting;

    public Animator animator => get<Animator>()!;

    /// <summary>
    /// Shows the dialogue of the current scene. One that is just leaving is closed first, or it would take the new one along.
    /// </summary>
    public static StoryDialogPopup open()
    {
        if (RoomScreens.popups.getPopup<StoryDialogPopup>(true) is { IsActiveOnScene: true } shown)
        {
            if (!shown.isHidingNow)
                return shown;
            shown.hiddingComplete();
        }
        return RoomScreens.popups.showPopup<StoryDialogPopup>()!;
    }

    /// <summary>The dialogue of the current scene, shown or not.</summary>
    public static StoryDialogPopup find() => RoomScreens.popups.getPopup<StoryDialogPopup>(true)!;

    public static bool hasCharacterShown(Image image) => image.color == Color.white;

    /// <summary>Whether it is in the light or on its way there, and neither dimmed nor gone.</summary>
    public static bool isComingOrShown(Image image) => hasCharacterShown(image) || image.color.a > 0 && Tween.isTweened(image);

    public void setLeftText(string text) => write(leftText, leftRevealEffect, text);

    public void setRightText(string text) => write(rightText, rightRevealEffect, text);

    public void setLeftName(string name) => leftName.text = trim(name).ToUpperInvariant();

    public void setRightName(string name) => rightName.text = trim(name).ToUpperInvariant();

    /// <summary>Shows the whole of a phrase that is still being written; false when there is none.</summary>
    public bool completeText() => leftRevealEffect.complete() | rightRevealEffect.complete();

    public Task showLeftCharacter() => bringOn(leftCharacter);

    public Task showRightCharacter() => bringOn(rightCharacter);

    public Task dimLeftCharacter() => dimCharacter(leftCharacter);

    public Task dimRightCharacter() => dimCharacter(rightCharacter);

    public Task hideLeftCharacter() => hideCharacterImage(leftCharacter);

    public Task hideRightCharacter() => hideCharacterImage(rightCharacter);

    public Task showCharacter(Image image) => change(image, CharacterMinScale, 1, Color.white);

    public Task dimCharacter(Image image) => change(image, 1, CharacterMinScale, new Color(DimmCoef, DimmCoef, DimmCoef));

    public Task hideCharacterImage(Image image)
    {
        Tween.killAll(image);
        return image.tweenAlpha(0, FadeDuration).finished;
    }

    public void appearCharacterEnded() => onShowCharacter?.Invoke();

    public void hideCharacterEnded() => onHideCharacter?.Invoke();

    /// <summary>With false, taps go through to the room's buttons.</summary>
    public void setPopupRaycastStatus(bool status)
    {
        dialogTouchZone.interactable = status;
        dialogTouchZone.get<Image>()!.takesTouches = status;
        _background.takesTouches = status;
    }

    public void skipDialog() => dialogTouchZone.click.invoke();

    public void AddOnShownCutsceneListener(Action action) => filmicShades.addOnShownCompleteListener(action);

    public void RemoveOnShownCutsceneListener(Action action) => filmicShades.removeOnShownCompleteListener(action);

    public void AddOnHideCutsceneListener(Action action) => filmicShades.addOnHideCompleteListener(action);

    public void RemoveOnHideCutsceneShownListener(Action action) => filmicShades.removeOnHideCompleteListener(action);

    public override void playAppearanceSoundEffect()
    {
    }

    public override void playHiddingSoundEffect()
    {
    }

    protected override void onCreated()
    {
        base.onCreated();
        // Read once: a dialogue may end with a character dimmed, and so smaller.
        _characterInitialScale = leftCharacter.transform.localScale.Y;
        _usualHeight = leftBubble.anchoredPosition.Y;
    }

    protected override void onEnabled()
    {
        base.onEnabled();
        fitBubbles();
        var height = getCoveredShare(_usualPlace) > MUCH ? HIGH_BUBBLE : _usualHeight;
        foreach (var bubble in (Transform[])[leftBubble, rightBubble])
            bubble.anchoredPosition = bubble.anchoredPosition with { Y = height };
        Screen.onResized += fitBubbles;
        clear(leftCharacter, 1);
        clear(rightCharacter, -1);
        events?.invoke(RoomSceneEvents.STORY_DIALOGUE_ENABLED);
    }

    protected override void onDisabled()
    {
        base.onDisabled();
        Screen.onResized -= fitBubbles;
        events?.invoke(RoomSceneEvents.STORY_DIALOGUE_DISABLED);
    }

    /// <summary>Whether a character at that side would hide something of what was delivered last, and one at the other much less.</summary>
    public bool isBoughtThingBehind(StorySide side) =>
        getCoveredShare(placeOf(side)) is > LITTLE and var share && share > 2 * getCoveredShare(placeOf(side.other));

    private Rect placeOf(StorySide side)
    {
        // The animation moves what stands there, not the place.
        var place = side.imageIn(this).transform.parent!.parent!;
        var (stage, middle) = (transform.rect.size, place.anchorMin.X * transform.rect.width + place.anchoredPosition.X);
        return Rect.fromCorners(new Vector2(middle - _figure.X / 2, 0) / stage, new Vector2(middle + _figure.X / 2, _figure.Y) / stage);
    }

    /// <summary>How much of the thing that was delivered last lies behind a place that is given in parts of the screen.</summary>
    private static float getCoveredShare(Rect place)
    {
        if (RoomView.camera is not { } camera
            || RoomSceneManager.findInstance()?.roomDataManager.getItem(StoryMachine.globals.getText(RoomStory.BOUGHT_ITEM_ID)) is not { } thing)
            return 0;
        float all = 0, covered = 0;
        foreach (var picture in thing.parentObj.getAllInChildren<SpriteRenderer>().Where(static picture => picture.enabled))
        {
            var (low, high) = (seen(picture.worldBounds.min), seen(picture.worldBounds.max));
            var (from, to) = (Vector2.Max(low, place.min), Vector2.Min(high, place.max));
            all += (high.X - low.X) * (high.Y - low.Y);
            covered += Math.Max(0, to.X - from.X) * Math.Max(0, to.Y - from.Y);
        }
        return all > 0 ? covered / all : 0;

        Vector2 seen(Vector2 point) => camera.worldToScreen(point) / new Vector2(Screen.width, Screen.height);
    }

    private static string trim(string text) => text.TrimEnd('\r', '\n');

    private static void write(Label label, TextRevealEffect effect, string text)
    {
        label.text = trim(text);
        effect.reveal();
    }

    private void fitBubbles()
    {
        var width = (float)Screen.width / Screen.height <= WIDEST_SQUARE_SCREEN ? BUBBLE_SIZE_TABLET : BUBBLE_SIZE_PHONE;
        leftBubble.setSize(0, width);
        rightBubble.setSize(0, width);
    }

    private void clear(Image image, float facing)
    {
        Tween.killAll(image);
        Tween.killAll(image.transform);
        image.color = new Color(1, 1, 1, 0);
        image.transform.localScale = new Vector3(facing, 1, 1) * _characterInitialScale;
    }

    private Task bringOn(Image image)
    {
        if (!hasCharacterShown(image) || Tween.isTweened(image))
            showCharacter(image).forget();
        var appeared = new TaskCompletionSource();
        onShowCharacter += complete;
        return appeared.Task;

        void complete()
        {
            onShowCharacter -= complete;
            appeared.SetResult();
        }
    }

    private Task change(Image image, float fromSize, float toSize, Color tint)
    {
        Tween.killAll(image);
        Tween.killAll(image.transform);
        var full = new Vector3(Math.Sign(image.transform.localScale.X), 1, 1) * _characterInitialScale;
        image.transform.localScale = full * fromSize;
        image.transform.tweenScale(full * toSize, AppearDuration);
        return image.tweenColor(tint, AppearDuration).finished;
    }
}
