using System.Numerics;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View.Pieces;

namespace Velmora.Game.Match3.View.Effects;

/// <summary>
/// One short-lived sight on the field: which template it shows, where, and for how long. Take one from
/// <see cref="EffectCreationHelper.create{T}"/>, set it up, initialize it, play it once and forget it: the object is used
/// again when it is over. Nobody waits for it, since the rules keep their own time.
/// </summary>
public class GameFieldEffect
{
    public enum Types
    {
        APPEAR,
        DESTROY,
        BLAST,
    }

    private sealed record KnownName(string name, string modifier, Types type, string hp, string effectName);

    /// <summary>Absorbs the rounding of sums of frames.</summary>
    private const float TOLERANCE = 1e-4f;

    private static readonly Shared<List<KnownName>> _effectNames = new(static () => []);

    private readonly List<GameFieldEffect> _additionalEffects = [];
    private bool _isPlaying;
    private bool _isWaiting;
    private bool _endsWithWait;

    public Types type { get; set; }

    public Cell? cellForEffect { get; set; }

    /// <summary>The copy of its template; null when there is no such template.</summary>
    public SceneObject? instance { get; set; }

    /// <summary>As a rule the kind of the piece or bonus, such as "GEM".</summary>
    public string name { get; set; } = "";

    /// <summary>A second part of the template's name.</summary>
    public string modifier { get; set; } = "";

    /// <summary>What a template that takes a colour is tinted with.</summary>
    public GemColors color { get; set; }

    public bool ignoreChangeAnimatorState { get; set; }

    /// <summary>Whether it is shown where the piece is, which may be on its way, instead of in the middle of the cell.</summary>
    public bool isEntityRelatedEffect { get; set; }

    /// <summary>Seconds from the start until the additional effects start.</summary>
    public float delayForAdditionalEffects { get; set; }

    /// <summary>Seconds from the start until the copy goes.</summary>
    public float globalEffectLifetime { get; set; }

    /// <summary>Seconds from the start of the additional effects until <see cref="delayedEffectComplete"/>.</summary>
    public float effectCallbackTime { get; set; }

    /// <summary>Called when the callback time is over; not when the field is left before.</summary>
    public Action? onComplete { get; set; }

    internal EffectCreationHelper creator { get; set; } = null!;

    protected EffectsPool pool => creator.pool;

    /// <summary>Seconds since it began to play.</summary>
    protected float age { get; private set; }

    /// <summary>Whether it keeps its pace when the game is slowed.</summary>
    protected virtual bool isInRealTime => false;

    /// <summary>Sets the times of its kind and shows the copy, whose particles start at once.</summary>
    /// <param name="parent">Where an effect without a cell is shown.</param>
    public virtual void initialize(Transform? parent = null) => createEffectInstance(parent);

    public void createEffectInstance(Transform? parent)
    {
        instance = pool.getEffectInstanceByName(getEffectName());
        if (cellForEffect == null && parent != null)
            setEffectToParent(parent);
        showEffect();
    }

    /// <summary>
    /// The template that fits name, modifier and type, such as "rainbow_gem_blast_effect"; a cookie has one for each hit point.
    /// </summary>
    public string getEffectName()
    {
        var hp = name == nameof(EntityTypes.COOKIE) ? "_" + cellForEffect?.entity?.hp : "";
        foreach (var known in _effectNames.value)
            if (known.name == name && known.modifier == modifier && known.type == type && known.hp == hp)
                return known.effectName;
        var effectName = $"{name}_{modifier}{(modifier.Length > 0 ? "_" : "")}{type.ToString()}_effect{hp}".ToLowerInvariant();
        _effectNames.value.Add(new KnownName(name, modifier, type, hp, effectName));
        return effectName;
    }

    public void setEffectToParent(Transform parent)
    {
        if (instance == null)
            return;
        instance.transform.setParent(parent, false);
        instance.transform.localPosition = Vector3.Zero;
    }

    /// <summary>Puts the copy in its place and switches it on.</summary>
    public virtual void showEffect() => showAt(cellForEffect switch
    {
        null => Vector3.Zero,
        // The picture of a piece that is yet to come in still lies where another one ended.
        { entity.viewComponent: EntityView { sceneObject.activeSelf: true } piece } when isEntityRelatedEffect =>
            piece.transform.localPosition,
        _ => cellForEffect.position,
    });

    /// <summary>Takes the copy off the field.</summary>
    public virtual void hideEffect()
    {
        pool.returnEffectToPool(instance);
        instance = null;
    }

    public void addAdditionalEffect(GameFieldEffect effect) => _additionalEffects.Add(effect);

    public void applyAllAdditionalEffects()
    {
        foreach (var effect in _additionalEffects)
            effect.simpleApplyEffect();
        _additionalEffects.Clear();
    }

    /// <summary>Lets the piece appear or go with the effect. A glider is left alone, since it flies off.</summary>
    public void changeAnimatorState()
    {
        if (!ignoreChangeAnimatorState && type != Types.BLAST && cellForEffect?.entity is { } entity
            && !cellForEffect.hasBonusOfType(BonusTypes.GLIDER))
            entity.changeAnimatorState(type == Types.APPEAR ? EntityAnimationTypes.APPEAR : EntityAnimationTypes.DESTROY);
    }

    /// <summary>Plays it alone, for its lifetime.</summary>
    public virtual void simpleApplyEffect() => start(false, false);

    /// <summary>Plays it for its lifetime, and the additional effects after their delay.</summary>
    public virtual void applyEffect() => start(true, false);

    /// <summary>Plays it until the callback time is over, and the additional effects after their delay.</summary>
    public void apply() => start(true, true);

    /// <summary>Lets a frame pass, and answers whether there is more to come.</summary>
    internal bool advance(Clock clock)
    {
        if (!_isPlaying)
            return true;
        age += isInRealTime ? clock.realDeltaTime : clock.deltaTime;
        onFrame();
        if (_isWaiting && hasReached(delayForAdditionalEffects))
            applyAllAdditionalEffects();
        if (_isWaiting && hasReached(delayForAdditionalEffects + effectCallbackTime))
        {
            _isWaiting = false;
            delayedEffectComplete();
            onComplete?.Invoke();
        }
        if (_endsWithWait)
            return _isWaiting;
        if (!hasReached(globalEffectLifetime))
            return true;
        hideEffect();
        return _isWaiting;
    }

    /// <summary>Makes it as good as new.</summary>
    internal void recycle()
    {
        hideEffect();
        _additionalEffects.Clear();
        _isPlaying = _isWaiting = _endsWithWait = ignoreChangeAnimatorState = isEntityRelatedEffect = false;
        age = delayForAdditionalEffects = globalEffectLifetime = effectCallbackTime = 0;
        name = modifier = "";
        type = Types.APPEAR;
        color = GemColors.NONE;
        cellForEffect = null;
        onComplete = null;
        onRecycled();
    }

    internal void showAt(Vector3 place, float angle = 0)
    {
        if (instance == null)
            return;
        instance.get<GemScraps>()?.setColor(color);
        instance.transform.localPosition = place;
        instance.transform.angle = angle;
        instance.setActive(true);
    }

    /// <summary>Shows a template that the naming rule doesn't give.</summary>
    protected void showTemplate(string templateName)
    {
        instance = pool.getEffectInstanceByName(templateName);
        showEffect();
    }

    protected bool hasReached(float seconds) => age >= seconds - TOLERANCE;

    /// <summary>The callback time is over.</summary>
    protected virtual void delayedEffectComplete()
    {
    }

    /// <summary>Called in each frame of the play, when the pieces have moved.</summary>
    protected virtual void onFrame()
    {
    }

    /// <summary>Forgets what a kind of effect has added.</summary>
    protected virtual void onRecycled()
    {
    }

    private void start(bool isWaiting, bool endsWithWait)
    {
        changeAnimatorState();
        (_isPlaying, _isWaiting, _endsWithWait) = (true, isWaiting, endsWithWait);
    }
}
