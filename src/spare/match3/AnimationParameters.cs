namespace Velmora.Spare.Match3;

/// <summary>Times and orders on the field by which nothing goes today: each effect has its own.</summary>
public static class AnimationParameters
{
    // Orders of drawing.
    public const int RAINBOW_EFFECT_ENTITY_SO = 8, RAINBOW_EFFECT_DESTROY_SO = 12;

    // Seconds.
    public const float WAVE_EXPLOSION_DELAY = 0.1f, GEM_DESTROY_EFFECT_DELAY = 0.3f, ROCKET_DESTROY_EFFECT_LIFETIME = 1.2f;
    public const float RAINBOW_DESTROY_EFFECT_TIME = 1.7f, RAINBOW_BONUS_TRIGGER_DELAY = 2, RAINBOW_BLAST_EFFECT_LIFETIME = 1.65f;

    /// <summary>How often a field without a move would be shuffled.</summary>
    public const float SHUFFLE_LIMIT_COUNTER = 10;
}
