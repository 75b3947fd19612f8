/*
 * Holds the setting and the running count of one generator. Each call of drop makes a colourless
 * gem, changes it if the count has reached the period, and moves the count on. Calling setup again
 * swaps the setting and starts the count afresh.
 */
using Velmora.Game.Match3.Model;
using static Velmora.Game.Match3.Model.GeneratorDropTypes;

namespace Velmora.Game.Match3.Elements.Generators;

/// <summary>What one generator lets out: plain gems, and after each period the piece that the level names.</summary>
public sealed class GeneratorComponent
{
    /// <summary>
    /// The number of the coming piece within its period, starting at 1 rather than 0.
    /// </summary>
    private int _currPeriod;

    public GeneratorComponent(GeneratorDrop drp) => setup(drp);

    /// <summary>Every how many pieces the special one comes; never with 0.</summary>
    public int period { get; private set; }

    public GeneratorDropTypes type { get; private set; }

    public void setup(GeneratorDrop drp) => (period, type, _currPeriod) = (drp.period, drp.type, 1);

    /// <summary>The next piece, in no cell yet.</summary>
    public Entity drop(LevelModel model, EntityCreatorAndPool pool)
    {
        var piece = pool.createEntity(null, EntityTypes.GEM, (int)GemColors.NONE);
        // Compared before it is raised: with period 3 the count runs 1, 2, 3, so the third piece
        // is special, and 0 + 1 starts the next round at 1. Period 1 makes every piece special.
        if (_currPeriod == period)
        {
            _currPeriod = 0;
            change(piece, model, pool);
        }
        _currPeriod++;
        return piece;
    }

    /// <summary>
    /// Follows the same mapping as Generator.change, so a new drop type needs a case in both. It
    /// too needs the enum members in unbroken order: NUTS_2 gives 1 + 1 = 2.
    /// </summary>
    private void change(Entity piece, LevelModel model, EntityCreatorAndPool pool)
    {
        switch (type)
        {
            case >= COOKIE_1 and <= COOKIE_3:
                pool.modifyEntityTo(piece, EntityTypes.COOKIE, type - COOKIE_1 + 1);
                break;
            case >= NUTS_1 and <= NUTS_3:
                pool.modifyEntityTo(piece, EntityTypes.NUT, type - NUTS_1 + 1);
                break;
            case >= VERT_ROCKET and <= BOMB:
                pool.modifyEntity(piece, EntityTypes.BONUS, (int)BonusTypes.ROCKET_V + (type - VERT_ROCKET));
                break;
            case RANDOM_BONUS:
                pool.modifyEntity(piece, EntityTypes.BONUS, model.chance.range((int)BonusTypes.ROCKET_V, (int)BonusTypes.BOMB + 1));
                break;
            case ICE_1 or ICE_2:
                pool.addPlannedIce(piece, type - ICE_1 + 1);
                break;
            // The colour is drawn from 1 up to the level's colour limit, while the number in the
            // type, 1 to 3, is passed on separately.
            case >= BALL_1 and <= BALL_3:
                pool.modifyEntityTo(piece, EntityTypes.BALL, model.chance.range(1, model.colorLimit + 1), type - BALL_1 + 1);
                break;
        }
    }
}
