using System.Numerics;
using Velmora.Game.Core.Constants;
using Velmora.Game.Core.Ui;
using Velmora.Game.Rooms.Scene.Data;

namespace Velmora.Game.Rooms.Scene.Items;

/// <summary>One picture of a piece of furniture, and how it springs up.</summary>
public sealed class RoomItem_SpriteData
{
    public const string CONTROLLER_PATH = "Animation/Controllers/Meta Game/Room Item/RoomItemController/RoomItemController";

    private const float STEP = 0.1665f;

    /// <summary>A wall or a floor that sprang would bare the room behind it, so wider pictures only fade in.</summary>
    private const float WIDEST_TO_SPRING = 12;

    private readonly Animator _animator;
    private readonly SpriteRenderer? _renderer;
    private readonly Action? _showCallback;
    private readonly Vector3 _initialScale;
    private Tween _scaleTween;

    public RoomItem_SpriteData(Transform child, Action? showCallback)
    {
        transComp = child;
        _initialScale = child.localScale;
        _animator = view.getOrAdd<Animator>();
        _renderer = view.get<SpriteRenderer>();
        _showCallback = showCallback;
        if (view.name.Contains(RoomConstants.CUSTOM_ICON_UNDERLINE_KEY))
            _animator.enabled = false;
    }

    public Transform transComp { get; }

    public SceneObject view => transComp.sceneObject;

    public Sprite? sprite
    {
        get => _renderer?.sprite;
        set => _renderer?.sprite = value;
    }

    public void setup()
    {
        view.setActive(false);
        _animator.controller ??= CachedResorces.Load<AnimatorController>(CONTROLLER_PATH);
        _renderer?.color = _renderer.color.withAlpha(0);
    }

    public void show(bool isImmediate)
    {
        view.setActive(true);
        showRenderer(view);
        _animator.setTrigger(isImmediate ? GameVisualConstants.SHOW_IMMEDIATE_TRIGGER_KEY : GameVisualConstants.SHOW_TRIGGER_KEY);
        if (isImmediate)
            _showCallback?.Invoke();
        else
            spring();
    }

    public void hide() => _animator.setTrigger(GameVisualConstants.HIDE_TRIGGER_KEY);

    public int getSortingOrder() => _renderer?.sortingOrder ?? 0;

    /// <summary>A picture that is switched off on its way in never reports that it has appeared.</summary>
    public void setActiveState(bool flag)
    {
        if (!flag && _scaleTween.isAlive)
        {
            _scaleTween.kill();
            transComp.localScale = _initialScale;
        }
        view.setActive(flag);
    }

    /// <summary>Shows an object's own picture, or for one that moves the parts below it.</summary>
    internal static void showRenderer(SceneObject picture)
    {
        picture.get<SpriteRenderer>()?.enabled = picture.tag != RoomConstants.ANIMATED_OBJECT_TAG;
        switchOn(picture.transform);

        static void switchOn(Transform parent)
        {
            foreach (var child in parent.children())
            {
                child.sceneObject.setActive(true);
                switchOn(child);
            }
        }
    }

    private void spring()
    {
        var (largest, smallest) = sprite?.size.X > WIDEST_TO_SPRING ? (1, 1) : (1.3f, 0.9f);
        _scaleTween.kill();
        transComp.localScale = _initialScale;
        step(largest, () => step(smallest, () =>
        {
            step(1, () => { });
            _showCallback?.Invoke();
        }));

        void step(float size, Action next) =>
            _scaleTween = transComp.tweenScale(_initialScale * size, STEP).ease(Ease.OutQuad).onComplete(next);
    }
}
