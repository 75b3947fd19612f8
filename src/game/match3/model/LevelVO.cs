using Newtonsoft.Json;
using Velmora.Game.Core.Json;
using Velmora.Game.Match3.Fill.Budget;
using Velmora.Game.Match3.Targets;

namespace Velmora.Game.Match3.Model;

/// <summary>The description of a level, from which its field is made.</summary>
public sealed class LevelVO
{
    private const int CANDLES_IN_BASKET_CELL = 8;
    private const int SHORT_TARGETS = 2;

    private RawTarget[]? _levelTargets;
    private RawTarget[]? _lt;
    private bool _levelTargetsInitialized;

    /// <summary>Columns and rows.</summary>
    public int[]? levelSize;

    public int countOfMoves = 30;

    /// <summary>With how many colours the level is played.</summary>
    public int colorLimit = 5;

    public int countMultyColor;

    /// <summary>Moves between new cookies, 0 for none.</summary>
    public int countCookies;

    public int cookieStartLives;

    /// <summary>Moves between new single ice, 0 for none.</summary>
    public int countIce;

    /// <summary>Moves between new double ice, 0 for none.</summary>
    public int countDoubleIce;

    /// <summary>The cells in any order; a place that is not listed has none.</summary>
    public LevelCell[]? gameField;

    public LevelComplexity levelComplexity;

    [OmitNull]
    public LevelRtbaConfig rtba = new();

    /// <summary>The goals of the older form, two at most. A basket is a goal of eight candles for each of its cells.</summary>
    [JsonProperty(ObjectCreationHandling = ObjectCreationHandling.Replace)]
    public RawTarget[]? LevelTargets
    {
        get
        {
            if (_levelTargets != null && !_levelTargetsInitialized)
            {
                countCandles(_levelTargets);
                _levelTargetsInitialized = true;
            }
            return _levelTargets;
        }
        set => _levelTargets = value;
    }

    /// <summary>All goals.</summary>
    public RawTarget[]? LT
    {
        get => _lt ?? _levelTargets;
        set
        {
            _lt = value;
            if (value != null)
                _levelTargets = value[..Math.Min(SHORT_TARGETS, value.Length)];
        }
    }

    [JsonIgnore]
    public bool isHardLevel => levelComplexity == LevelComplexity.HARD;

    [JsonIgnore]
    public bool isSuperHardLevel => levelComplexity == LevelComplexity.TOO_HARD;

    /// <summary>A description of its own, which a running level may change.</summary>
    public LevelVO copy() => JsonMapper.copy(this);

    private void countCandles(RawTarget[] targets)
    {
        var candles = CANDLES_IN_BASKET_CELL * (gameField?.Count(cell => cell.isContainBasket()) ?? 0);
        foreach (var target in targets)
        {
            var isBasket = target.type == (int)Target.Types.REMOVE && target.subtype == (int)Target.RemoveTypes.BASKET;
            if (!isBasket && (target.type != (int)Target.Types.COLLECT || target.subtype != (int)Target.CollectTypes.CANDLE))
                continue;
            target.type = (int)Target.Types.COLLECT;
            target.subtype = (int)Target.CollectTypes.CANDLE;
            target.limit = candles;
        }
    }
}
