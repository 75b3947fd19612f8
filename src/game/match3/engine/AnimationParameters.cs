using System.Numerics;
using Velmora.Game.Core.Ui;
using Velmora.Game.Match3.View;

namespace Velmora.Game.Match3.Engine;

/// <summary>
/// The timings, distances and orders of all that moves on the field, in seconds and
/// world units. The scene may change what isn't constant.
/// </summary>
public sealed class AnimationParameters : Component
{
    public const int JET_SORTING_ORDER = 10;
    public const int RAINBOW_EFFECT_BEAM_SO = 15;

    public const float GLIDER_FLIGHT_SPEED = 7;
    public const Ease FALLING_EASE = Ease.Linear;
    public const float SWITCH_ANIM_TIME = 0.245f;
    public const float INGREDIENT_REMOVE_TIME = 0.204f;
    public const float SHUFFLE_ANIM_TIME = 0.7f;
    public const float APPEAR_EFFECT_LIFETIME = 1;
    public const float GEM_DESTROY_EFFECT_LIFETIME = 1;
    public const float BOMB_DESTROY_EFFECT_LIFETIME = 2.1f;
    public const float BOMB_PIE_DESTROY_EFFECT_LIFETIME = 2.1f;
    public const float ROCKET_WAVE_EXPLOSTION_DELAY_COEF = 0.025f;
    public const float JET_DESTROY_EFFECT_LIFETIME = 3;
    public const float RAINBOW_DESTROY_EFFECT_LIFETIME = 3.1f;
    public const float RAINBOW_RAINBOW_DESTROY_EFFECT_LIFETIME = 4;
    public const float RAINBOW_RAINBOW_CALLBACK_EFFECT_LIFETIME = 0;
    public const float BLAST_EFFECT_LIFETIME = 2.5f;
    public const float RAINBOW_BEAM_STARTING_DELAY = 0.6f;
    public const float RAINBOW_BEAM_WIDTH = 1;
    public const float RAINBOW_BEAM_FLY_TIME = 0.15f;
    public const float RAINBOW_BEAM_STAY_ON_ENTITY_TIME = 1.4f;
    public const float RAINBOW_BEAM_MAX_DELAY = 1;
    public const float RAINBOW_BLAST_ADDITIONAL_DELAY = 0.2f;
    public const float SIMPLE_EFFECT_CALLBACK_DELAY = 0.5f;
    public const float TRAIN_WAVE_EXPLOSTION_DELAY_COEF = 0.12f;
    public const float FIREWORK_WAVE_EXPLOSTION_DELAY_COEF = 0.08f;

    private static readonly Shared<AnimationParameters?> _instance = new();

    [Field] private AnimationParametersSO _parametersSO = null!;
    [Field] private AnimationCurveSO _flyingTargetsSpeed = null!;
    [Field] private AnimationCurveSO _flyingTargetsScale = null!;

    /// <summary>The first one that was created, for as long as it exists. Every field on a screen has one.</summary>
    public static AnimationParameters Instance => _instance.value!;

    public float TARGET_FLYING_SPEED => _parametersSO.targetFlyingSpeed;

    public Vector3 TARGET_BEZIER_CURVE_MIDLE_POINT => _parametersSO.targetBezierCurveMiddlePoint;

    /// <summary>Share of the way over share of the time.</summary>
    public AnimationCurveSO flyingTargetsSpeed => _flyingTargetsSpeed;

    /// <summary>What is added to the scale of 1 on the way.</summary>
    public AnimationCurveSO flyingTargetsScale => _flyingTargetsScale;

    // The fall.
    [Field] public float FALLING_TIME { get; set; } = 0.204f;
    [Field] public float FALLING_SPAN { get; set; } = 0.05f;
    [Field] public float FALLING_INTERVAL { get; set; } = 0.03f;

    // The landing: two squashes, the second weaker.
    [Field] public float SHAKING_TIME { get; set; } = 0.05f;
    [Field] public float SHAKING_POWER { get; set; } = -0.2f;
    [Field] public float SECOND_WAVE_SHAKING_COEF { get; set; } = 0.2f;
    [Field] public Ease SHAKING_EASE { get; set; } = Ease.OutCubic;
    [Field] public float NORMALIZE_TIME { get; set; } = 0.1f;
    [Field] public float SECOND_WAVE_NORMALIZE_TIME { get; set; } = 0.07f;
    [Field] public Ease NORMALIZE_EASE { get; set; } = Ease.OutSine;
    [Field] public Vector3 TARGET_SCALE_FIRST_SHAKE { get; set; } = new(1.134f, 0.8761905f, 1);
    [Field] public Vector3 TARGET_SCALE_SECOND_SHAKE { get; set; } = new(1.0815f, 0.9238096f, 1);

    // The shake of a bomb, also of one that a glider brings.
    [Field] public float EXPLOSION_SHAKING_TWEEN_TIME { get; set; } = 0.2f;
    [Field] public float EXPLOSION_SHAKING_DELAY_COEF { get; set; } = 0.1f;
    [Field] public float EXPLOSION_SHAKING_DELAY { get; set; } = 0.1f;
    [Field] public float EXPLOSION_SHAKING_DAMPING { get; set; } = 2;
    [Field] public float EXPLOSION_SHAKING_RANGE_COEF { get; set; } = 2;

    // The shake of a rocket, the train and the firework.
    [Field] public float ROCKET_SHAKING_TWEEN_TIME { get; set; } = 0.2f;
    [Field] public float ROCKET_SHAKING_DELAY_COEF { get; set; } = 0.1f;
    [Field] public float ROCKET_SHAKING_DELAY { get; set; }
    [Field] public float ROCKET_SHAKING_DAMPING { get; set; }
    [Field] public float ROCKET_SHAKING_RANGE_COEF { get; set; } = 1;

    // The shake of a glider.
    [Field] public float JET_SHAKING_TWEEN_TIME { get; set; } = 0.2f;
    [Field] public float JET_SHAKING_DELAY_COEF { get; set; } = 0.1f;
    [Field] public float JET_SHAKING_DELAY { get; set; }
    [Field] public float JET_SHAKING_DAMPING { get; set; } = 2;
    [Field] public float JET_SHAKING_RANGE_COEF { get; set; } = 0.5f;

    // The shake of two rainbows and of a pie.
    [Field] public float RR_SHAKING_TWEEN_TIME { get; set; } = 0.2f;
    [Field] public float RR_SHAKING_DELAY_COEF { get; set; } = 0.1f;
    [Field] public float RR_SHAKING_DELAY { get; set; }
    [Field] public float RR_SHAKING_DAMPING { get; set; } = 1;
    [Field] public float RR_SHAKING_RANGE_COEF { get; set; } = 2;

    protected override void onCreated()
    {
        if (!exists(_instance.value))
            _instance.value = this;
    }
}
