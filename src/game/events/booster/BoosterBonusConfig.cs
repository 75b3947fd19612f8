using Newtonsoft.Json;
using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Json;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Events.Booster;

/// <summary>The meter that fills with matches and pays out in bonus pieces.</summary>
[Config(ConfigNames.BOOSTER_BONUS_CONFIG)]
public sealed class BoosterBonusConfig : BaseConfig
{
    public Constants constants = new();
    public Points points = new();
    public ChanceOfBoosters chanceOfBoosters = new();
    public List<LevelPoint> levels = [];

    /// <summary>The charge of a match, by the piece that it makes.</summary>
    public int getPointsOfMatching(BonusTypes createdBonus) => createdBonus switch
    {
        BonusTypes.SIMPLE => points.match3,
        BonusTypes.ROCKET_V or BonusTypes.ROCKET_H or BonusTypes.GLIDER => points.match4,
        BonusTypes.BOMB or BonusTypes.RAINBOW => points.match5,
        BonusTypes.NONE => 0,
        _ => throw new NotImplementedException("No points for a match that makes " + createdBonus),
    };

    /// <summary>The charge of a bonus that goes off.</summary>
    public int getPointsOfBonusActivation(BonusTypes bonus) => bonus switch
    {
        BonusTypes.SIMPLE or BonusTypes.NONE => 0,
        BonusTypes.ROCKET_V or BonusTypes.ROCKET_H => points.rocket,
        BonusTypes.GLIDER => points.glider,
        BonusTypes.BOMB => points.bomb,
        BonusTypes.RAINBOW => points.rainbow,
        _ => throw new NotImplementedException("No points for the bonus " + bonus),
    };

    /// <summary>The charge of two bonuses swapped with each other.</summary>
    public int getPointsOfDoubleBonusCombination(DoubleBonusTypes combination) => combination switch
    {
        DoubleBonusTypes.NONE => 0,
        DoubleBonusTypes.ROCKET_BOMB => points.rocket + points.bomb,
        DoubleBonusTypes.RAINBOW_RAINBOW => 2 * points.rainbow,
        DoubleBonusTypes.JET_JET => 2 * points.glider,
        DoubleBonusTypes.ROCKET_ROCKET => 2 * points.rocket,
        DoubleBonusTypes.BOMB_BOMB => 2 * points.bomb,
        DoubleBonusTypes.JET_BOMB => points.glider + points.bomb,
        DoubleBonusTypes.JET_ROCKET_H or DoubleBonusTypes.JET_ROCKET_V => points.glider + points.rocket,
        DoubleBonusTypes.RAINBOW_BOMB => points.rainbow + points.bomb,
        DoubleBonusTypes.RAINBOW_JET => points.rainbow + points.glider,
        DoubleBonusTypes.RAINBOW_ROCKET => points.rainbow + points.rocket,
        _ => throw new NotImplementedException("No points for the combination " + combination),
    };

    /// <summary>The charge at which the meter pays out in a level.</summary>
    public int getPointsToFullCharge(LevelID levelId) =>
        levels.Find(one => one.level == levelId.id && one.version == levelId.version)?.points ?? constants.pointsToFullCharge;

    /// <summary>The sets of pieces that the meter can pay out, each with its weight. Rockets get a new direction each time.</summary>
    public List<(float weight, BonusTypes[] bonuses)> getBoosterWeights(Chance? chance = null) =>
    [
        (chanceOfBoosters.rocket, [randomRocketOrientation(chance)]),
        (chanceOfBoosters.rocketPlusGlider, [randomRocketOrientation(chance), BonusTypes.GLIDER]),
        (chanceOfBoosters.bomb, [BonusTypes.BOMB]),
        (chanceOfBoosters.glider, [BonusTypes.GLIDER]),
        (chanceOfBoosters.gliderPlusGlider, [BonusTypes.GLIDER, BonusTypes.GLIDER]),
        (chanceOfBoosters.rocketPlusRocket, [randomRocketOrientation(chance), randomRocketOrientation(chance)]),
    ];

    private static BonusTypes randomRocketOrientation(Chance? chance) =>
        (chance ?? World.current.rules).range(0, 2) == 0 ? BonusTypes.ROCKET_H : BonusTypes.ROCKET_V;

    public sealed class Constants
    {
        public int pointsToFullCharge;
    }

    public sealed class Points
    {
        public int match3;
        public int match4;
        public int match5;
        public int glider;
        public int rocket;
        public int bomb;
        public int rainbow;
    }

    public sealed class ChanceOfBoosters
    {
        public float rocket;
        public float bomb;
        public float glider;
        public float gliderPlusGlider;
        public float rocketPlusRocket;
        [JsonProperty("rocketPlusGlider"), OmitNull] public float? _rocketPlusGlider;
        public float rocketPlusBooster;

        [JsonIgnore] public float rocketPlusGlider => _rocketPlusGlider ?? rocketPlusBooster;
    }

    public sealed class LevelPoint
    {
        [JsonProperty("l")] public int level;
        [JsonProperty("v")] public int version;
        [JsonProperty("p")] public int points;
    }
}
