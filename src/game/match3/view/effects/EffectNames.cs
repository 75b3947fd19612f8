/*
 * Holds the keys by which templates are fetched from the effects pool. A lookup may give null, and
 * EffectCreationHelper.play then returns without showing anything or raising an error, so a key
 * that matches no template shows up only as a missing picture.
 */
namespace Velmora.Game.Match3.View.Effects;

/// <summary>
/// The templates that are asked for by name. The bursts of pieces get theirs from <see cref="GameFieldEffect.getEffectName"/>.
/// </summary>
public static class EffectNames
{
    public const string BOMB_DESTROY_NAME = "bomb_destroy_effect";
    public const string DOUBLE_BOMB_DESTROY_NAME = "bomb_bomb_destroy_effect";
    public const string BOMB_PIE_DESTROY_NAME = "bomb_pie_destroy_effect";
    public const string PIE_WAVE_NAME = "pie_wave_effect";
    /// <summary>
    /// Played for a single bomb blast whose cell holds no bomb bonus.
    /// </summary>
    public const string LANDED_BOMB_NAME = "bomb_landed_effect";
    public const string ROCKET_MEET_OBSTACLE_NAME = "rocket_meets_obstacle_effect";
    public const string ROCKET_INIT_EXPLOSION_NAME = "rocket_initial_explosion_effect";
    public const string ROCKET_BOMB_EXPLOSION_NAME = "rocket_bomb_explosion_effect";
    public const string ROCKET_TO_LAUNCH_NAME = "rocket_to_launch";
    public const string GLIDER_TO_LAUNCH_NAME = "glider_to_launch";
    public const string TRAIN_LAUNCH_EFFECT = "train_to_launch";
    public const string FIREWORK_LAUNCH_EFFECT = "fireworks_to_launch";
    public const string TRAIL_EFFECT_NAME = "trail_effect";
    public const string PREGAME_TRAIL_EFFECT_NAME = "pregame_trail_effect";
    public const string RAINBOW_BEAM_NAME = "rainbow_beam";
    public const string RAINBOW_STRIKE_NAME = "rainbow_strike_effect";
    public const string RAINBOW_RAINBOW_DESTROY_NAME = "rainbow_rainbow_destroy_effect";
    /// <summary>
    /// Played by name for balls, tinted with their gem colour.
    /// </summary>
    public const string GEM_DESTROY_NAME = "gem_destroy_effect";
    /// <summary>
    /// Its template must carry a PictureFlight, which is used without a null check once a copy is
    /// found.
    /// </summary>
    public const string GATHERING_PIECE_NAME = "gathering_piece";
    /// <summary>
    /// Shared by start boosters that land and by the targets of a combined rainbow.
    /// </summary>
    public const string BONUS_SPAWN_NAME = "bonus_spawn_effect";
    public const string BONUS_COMBINE_NAME = "bonus_combine_effect";
    public const string COLLECT_NAME = "collect_effect";
    public const string RING_BOX_DESTROY_NAME = "ring_box_destroy_effect";
}
