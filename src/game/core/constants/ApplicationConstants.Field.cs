using Velmora.Game.Match3.Boosters;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;

namespace Velmora.Game.Core.Constants;

/// <summary>The limits, colours and booster pictures of the match-3 field, and the measures of its screen.</summary>
public static partial class ApplicationConstants
{
    /// <summary>The most columns of a field.</summary>
    public const int MAX_MAP_SIZE = 11;

    /// <summary>The most rows of a field.</summary>
    public const int MAX_ROW_SIZE = 9;
    public const int MIN_COLORS_SIZE = 3;
    public const int MAX_COLORS_SIZE = 6;
    public const int CANDLES_IN_BASKET = 8;

    /// <summary>So many types of boosters can be taken into a level, and as many others can be used in it.</summary>
    public const int BOOSTER_TYPES = 4;

    /// <summary>From so many lives on no new one grows.</summary>
    public const int LIVES_TO_STOP_TIMER = 5;

    public const float INITIAL_SCREEN_WIDTH = 1440;
    public const float INITIAL_SCREEN_HEIGHT = 1080;

    // What is to be done with the pieces of a goal.
    public const string COLLECT_STRING = "Collect";
    public const string REMOVE_STRING = "Remove";

    /// <summary>The icons of the boosters that are used while a level runs.</summary>
    public static readonly IReadOnlyDictionary<InGameBoosterTypes, string> IN_GAME_BOOSTER_IMAGES =
        boosterImages(IN_GAME_BOOSTERS_GRAPHICS_PATH);

    /// <summary>The icons of boosters that are still locked.</summary>
    public static readonly IReadOnlyDictionary<InGameBoosterTypes, string> IN_GAME_BOOSTER_GRAYSCALE_IMAGES =
        boosterImages(IN_GAME_BOOSTERS_GRAYSCALE_GRAPHICS_PATH);

    /// <summary>The tints of what bursts out of destroyed gems.</summary>
    public static readonly IReadOnlyDictionary<GemColors, Color> GEMS_COLORS = new Dictionary<GemColors, Color>
    {
        [GemColors.NONE] = new(1, 1, 1),
        [GemColors.RED] = new(0.925f, 0.083f, 0.078f),
        [GemColors.YELLOW] = new(1, 0.917f, 0.039f),
        [GemColors.BLUE] = new(0.188f, 0.584f, 1),
        [GemColors.GREEN] = new(0.015f, 0.083f, 0.019f),
        [GemColors.MAGENTA] = new(0.631f, 0.458f, 1),
        [GemColors.PINK] = new(0.992f, 0.337f, 0.8f),
    };

    /// <summary>The tints of what bursts out of destroyed gems, by what those are collected for.</summary>
    public static readonly IReadOnlyDictionary<Target.CollectTypes, Color> TARGET_GEM_COLORS =
        GEMS_COLORS.Where(static x => x.Key != GemColors.NONE).ToDictionary(static x => (Target.CollectTypes)x.Key, static x => x.Value);

    private static Dictionary<InGameBoosterTypes, string> boosterImages(string folder) => new()
    {
        [InGameBoosterTypes.HAMMER] = folder + "hammer",
        [InGameBoosterTypes.GLOVE] = folder + "glove",
        [InGameBoosterTypes.TRAIN] = folder + "train",
        [InGameBoosterTypes.FIREWORKS] = folder + "firework",
    };
}
