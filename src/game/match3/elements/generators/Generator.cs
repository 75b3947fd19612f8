/*
 * Makes each new piece as a colourless gem and then, when the count is due, turns it into the
 * special one. The class keeps no state: the count lives in piecesLetOut of the modifier passed
 * in, so each source keeps its own rhythm.
 */
using Velmora.Game.Match3.Model;
using static Velmora.Game.Match3.Model.GeneratorDropTypes;

namespace Velmora.Game.Match3.Elements.Generators;

/// <summary>What generators and spawners let out: plain gems, and after each period the piece that the level names.</summary>
public static class Generator
{
    /// <summary>The next piece of a generator, in no cell yet.</summary>
    public static Entity drop(CellModifier generator, LevelModel model, EntityCreatorAndPool pool)
    {
        var piece = pool.createEntity(null, EntityTypes.GEM, (int)GemColors.NONE);
        if (generator.generatorDrop is { } setting && isDue(generator, setting.period))
            change(piece, setting.type, model, pool);
        return piece;
    }

    /// <summary>The next piece of a spawner, in no cell yet.</summary>
    public static Entity spawn(CellModifier spawner, EntityCreatorAndPool pool)
    {
        // Pieces are counted only while the setting is a crystal one, since the type is tested
        // before isDue raises the count.
        var piece = pool.createEntity(null, EntityTypes.GEM, (int)GemColors.NONE);
        if (spawner.spawnerDrop is { type: SpawnerTypes.CRYSTAL } setting && isDue(spawner, setting.period))
            pool.modifyEntityTo(piece, EntityTypes.CRYSTAL, 1);
        return piece;
    }

    /// <summary>
    /// Raises the count as it asks, so call it once for each piece. Period 3 gives true for pieces
    /// 3, 6 and 9; with 0 or less it is false and nothing is counted.
    /// </summary>
    private static bool isDue(CellModifier source, int period) => period > 0 && ++source.piecesLetOut % period == 0;

    /// <summary>
    /// The ranges and subtractions rely on the enum members following one another: COOKIE_3 gives 2
    /// + 1 = 3. A type without a case leaves the gem plain.
    /// </summary>
    private static void change(Entity piece, GeneratorDropTypes type, LevelModel model, EntityCreatorAndPool pool)
    {
        switch (type)
        {
            case >= COOKIE_1 and <= COOKIE_3:
                pool.modifyEntityTo(piece, EntityTypes.COOKIE, type - COOKIE_1 + 1);
                break;
            case >= NUTS_1 and <= NUTS_3:
                pool.modifyEntityTo(piece, EntityTypes.NUT, type - NUTS_1 + 1);
                break;
            // Works only while both enums list these bonuses in the same order, starting with the
            // vertical rocket.
            case >= VERT_ROCKET and <= BOMB:
                pool.modifyEntity(piece, EntityTypes.BONUS, (int)BonusTypes.ROCKET_V + (type - VERT_ROCKET));
                break;
            case RANDOM_BONUS:
                pool.modifyEntity(piece, EntityTypes.BONUS, model.chance.range((int)BonusTypes.ROCKET_V, (int)BonusTypes.BOMB + 1));
                break;
            // The piece stays a gem here; one or two layers of ice are only planned for it.
            case ICE_1 or ICE_2:
                pool.addPlannedIce(piece, type - ICE_1 + 1);
                break;
            case >= BALL_1 and <= BALL_3:
                pool.modifyEntityTo(piece, EntityTypes.BALL, model.chance.range(1, model.colorLimit + 1), type - BALL_1 + 1);
                break;
        }
    }
}
