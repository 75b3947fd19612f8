/*
 * Keeps a running total of bonuses and a separate tally for five kinds, all raised through addData
 * and never reset here.
 */
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Fill.Algorithm;

/// <summary>Counts the bonuses that have fallen in by themselves.</summary>
public sealed class AutoFillData
{
    public int autoFillCount;
    public int horizontalRocket;
    public int verticalRocket;
    public int bombCount;
    public int gliderCount;
    public int rainbowCount;

    public void addData(BonusTypes bonusType)
    {
        // Raised before the kind is looked at, so a kind without a case still counts and the
        // tallies can sum to less.
        autoFillCount++;
        switch (bonusType)
        {
            case BonusTypes.ROCKET_V: verticalRocket++; break;
            case BonusTypes.ROCKET_H: horizontalRocket++; break;
            case BonusTypes.GLIDER: gliderCount++; break;
            case BonusTypes.BOMB: bombCount++; break;
            case BonusTypes.RAINBOW: rainbowCount++; break;
        }
    }
}
