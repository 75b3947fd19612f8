namespace Velmora.Game.Content.Parameters;

/// <summary>The names of the match-3 game's times, in seconds, and counts, in steps of the turn loop.</summary>
public static class GameParametersKeys
{
    /// <summary>Steps before a bonus that another bonus sets off goes off.</summary>
    public const string STEPS_TO_ACTIVATE_BONUS_BY_ANOTHER_BONUS = nameof(STEPS_TO_ACTIVATE_BONUS_BY_ANOTHER_BONUS);

    /// <summary>Steps before a tapped bonus goes off.</summary>
    public const string STEPS_TO_ACTIVATE_BONUS = nameof(STEPS_TO_ACTIVATE_BONUS);

    /// <summary>Steps before a swapped bonus goes off.</summary>
    public const string STEPS_TO_ACTIVATE_SWITCHED_BONUS = nameof(STEPS_TO_ACTIVATE_SWITCHED_BONUS);
    public const string STEPS_TO_ACTIVATE_BONUS_DURING_WIN_COMMAND = nameof(STEPS_TO_ACTIVATE_BONUS_DURING_WIN_COMMAND);
    public const string STEPS_TO_ACTIVATE_BONUS_BROUGHT_BY_GLIDER = nameof(STEPS_TO_ACTIVATE_BONUS_BROUGHT_BY_GLIDER);

    /// <summary>How long a cell that a glider hit stays blocked.</summary>
    public const string CELL_BLOCK_AFTER_EXPLOSION_TIME = nameof(CELL_BLOCK_AFTER_EXPLOSION_TIME);

    /// <summary>How long a cell that a rainbow hit stays blocked.</summary>
    public const string CELL_BLOCK_AFTER_RAINBOW_EXPLOSION_TIME = nameof(CELL_BLOCK_AFTER_RAINBOW_EXPLOSION_TIME);
    public const string SWITCH_ANIMATION_TIME = nameof(SWITCH_ANIMATION_TIME);
    public const string GEM_EXPLOSION_TIME = nameof(GEM_EXPLOSION_TIME);
    public const string RAINBOW_TARGETING_TIME = nameof(RAINBOW_TARGETING_TIME);

    /// <summary>Steps before a bonus that a rainbow made goes off.</summary>
    public const string STEPS_TO_ACTIVATE_BONUS_SPAWNED_BY_RAINBOW = nameof(STEPS_TO_ACTIVATE_BONUS_SPAWNED_BY_RAINBOW);

    /// <summary>The length of a step of the turn loop.</summary>
    public const string STEP_TIME = nameof(STEP_TIME);

    /// <summary>How long a cell stays blocked while its piece turns into something else.</summary>
    public const string BONUS_MODIFY_TIME = nameof(BONUS_MODIFY_TIME);

    /// <summary>How long the cells of a match that becomes a bonus stay blocked.</summary>
    public const string GEM_CONVERT_TIME = nameof(GEM_CONVERT_TIME);

    /// <summary>How long cells stay blocked after most blasts.</summary>
    public const string BOMB_EXPLOSION_CELL_LOCK_TIME = nameof(BOMB_EXPLOSION_CELL_LOCK_TIME);
    public const string ROCKET_EXPLOSION_CELL_LOCK_TIME = nameof(ROCKET_EXPLOSION_CELL_LOCK_TIME);

    /// <summary>How long other bonuses spare a fresh one.</summary>
    public const string IMMUNE_TO_DAMAGE_AFTER_CONVERT_TIME = nameof(IMMUNE_TO_DAMAGE_AFTER_CONVERT_TIME);
    public const string BOMB_LAUNCH_DELAY = nameof(BOMB_LAUNCH_DELAY);
    public const string GLIDER_LAUNCH_DELAY = nameof(GLIDER_LAUNCH_DELAY);
    public const string BOMB_WAVE_EXPLOSTION_DELAY_COEF = nameof(BOMB_WAVE_EXPLOSTION_DELAY_COEF);
    public const string TRAIN_WAVE_EXPLOSTION_DELAY_COEF = nameof(TRAIN_WAVE_EXPLOSTION_DELAY_COEF);
    public const string FIREWORK_WAVE_EXPLOSTION_DELAY_COEF = nameof(FIREWORK_WAVE_EXPLOSTION_DELAY_COEF);
}
