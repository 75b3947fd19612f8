using Velmora.Game.Match3.Fill.Budget;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Fill.Algorithm;

/// <summary>Chooses which bonus the refill places next, among those that it can afford.</summary>
public sealed class ReadyCombinationChooseHelper(RtbaConfig.Combinations worths, Chance chance)
{
    private readonly (BonusTypes type, float worth)[] _bonusWorthList =
    [
        (BonusTypes.ROCKET_H, worths.rocketH), (BonusTypes.ROCKET_V, worths.rocketV), (BonusTypes.GLIDER, worths.glider),
        (BonusTypes.BOMB, worths.bomb), (BonusTypes.RAINBOW, worths.rainbow),
    ];

    private readonly List<BonusTypes> _curPossibleBonusTypes = [];

    public float smallestBonusWorth => _bonusWorthList.Min(bonus => bonus.worth);

    public float getWorth(BonusTypes type)
    {
        foreach (var bonus in _bonusWorthList)
            if (bonus.type == type)
                return bonus.worth;
        return 0;
    }

    /// <summary>Draws one of the bonuses that are worth no more than the field lacks.</summary>
    public BonusTypes getRandomPossibleBonusType(GFF_FieldWorthData fieldData)
    {
        _curPossibleBonusTypes.Clear();
        foreach (var (type, worth) in _bonusWorthList)
            if (worth <= fieldData.lackOfWorth)
                _curPossibleBonusTypes.Add(type);
        return chance.pick(_curPossibleBonusTypes);
    }
}
