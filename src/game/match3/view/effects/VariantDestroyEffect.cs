using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Effects;

/// <summary>A burst with a template for each hit point or sort of its piece. Where one is missing, nothing is shown.</summary>
public abstract class VariantDestroyEffect(string templatePrefix) : GameFieldEffect
{
    private const float LIFETIME = 1.5f;

    private readonly Dictionary<int, string> _templateNames = [];

    public override void initialize(Transform? parent = null)
    {
        ignoreChangeAnimatorState = true;
        globalEffectLifetime = LIFETIME;
    }

    public override void simpleApplyEffect()
    {
        if (cellForEffect?.entity is { } entity)
        {
            var variant = variantOf(entity);
            if (!_templateNames.TryGetValue(variant, out var template))
                _templateNames.Add(variant, template = templatePrefix + variant);
            showTemplate(template);
        }
        base.simpleApplyEffect();
    }

    protected virtual int variantOf(Entity entity) => entity.hp;
}
