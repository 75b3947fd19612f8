using Velmora.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;
using static Velmora.Game.Match3.Model.CellModifierTypes;

namespace Velmora.Tools.Playtest;

/// <summary>Makes the elements and pieces of one random level. Each level has a few kinds, so that those meet often.</summary>
public sealed class RandomElements(Chance chance, int colors)
{
    /// <summary>Portals come in pairs, which the level lays itself.</summary>
    private static readonly CellModifierTypes[] _all = [.. Enum.GetValues<CellModifierTypes>().Except([NONE, WALL, PORTAL])];

    private readonly CellModifierTypes[] _kinds = [.. Enumerable.Range(0, chance.pick([2, 4, 8, 30])).Select(_ => chance.pick(_all))];

    public Modifier makeElement(GridPosition at)
    {
        var type = chance.pick(_kinds);
        return new Modifier
        {
            type = (int)type,
            hp = type is HIDDEN_STATUE or CARPET ? 1 : chance.range(1, 4),
            color = (GemColors)color(),
            size = type == SPECIAL_ITEM ? new SimpleVectorInt(3, 3) : new SimpleVectorInt(chance.range(1, 3), 2),
            group = type == WOODEN_PLANK ? at.x / 3 : null,
            bottleDrops = type == BOTTLE ? several(index => new BottleDrop { dropIndex = index, bonusType = bonus() }) : null,
            bottleV2Drops = type == BOTTLE_V2 ? several(makeJarDrop) : null,
            catBushGrassGradation = chance.range(0, 3),
            chestRewardId = chance.range(0, 2),
            generatorDrop = type == GENERATOR
                ? new GeneratorDrop { period = chance.range(2, 5), type = chance.pick(Enum.GetValues<GeneratorDropTypes>()) }
                : null,
            spawnerDrop = type == SPAWNER ? new SpawnerDropSettings { period = chance.range(2, 5), type = SpawnerTypes.CRYSTAL } : null,
            coloredWallTarget = type == COLORED_WALL
                ? new RawTarget { type = (int)Target.Types.COLLECT, subtype = color(), limit = chance.range(1, 12) }
                : null,
        };
    }

    public LevelEntity makePiece()
    {
        var piece = chance.range(0, 16) switch
        {
            < 2 =>
                new LevelEntity
                {
                    type = (int)chance.pick([EntityTypes.COOKIE, EntityTypes.NUT, EntityTypes.RING_BOX, EntityTypes.NO_RING_BOX]),
                    subtype = chance.range(1, 4),
                },
            2 => new LevelEntity { type = (int)EntityTypes.ADDITIONAL_MOVES, subtype = 1 },
            3 => new LevelEntity { type = (int)chance.pick([EntityTypes.TULIP, EntityTypes.KEY, EntityTypes.CRYSTAL]) },
            4 => new LevelEntity { type = (int)EntityTypes.INGREDIENT, subtype = chance.range(1, 3) },
            < 7 => new LevelEntity { type = (int)EntityTypes.BALL, subtype = color(), hp = chance.range(1, 5) },
            < 12 => new LevelEntity { type = (int)EntityTypes.BONUS, subtype = bonus() },
            _ => new LevelEntity { type = (int)EntityTypes.GEM, subtype = color() },
        };
        for (var cover = EntityModifierTypes.ICE; cover <= EntityModifierTypes.WINDOW; cover++)
            if (chance.happens(0.07))
                piece.modifiers = [.. piece.modifiers ?? [], new Modifier { type = (int)cover, hp = chance.range(1, 3) }];
        return piece;
    }

    private BottleV2Drop makeJarDrop(int index)
    {
        var what = chance.range(0, 5);
        return new BottleV2Drop
        {
            dropIndex = index,
            fallCount = chance.range(1, 4),
            gradation = chance.range(1, 3),
            bonusType = what == 0 ? bonus() : 0,
            gemColor = what == 1 ? color() : 0,
            entityModifiers = what == 2 ? (int)EntityModifierTypes.ICE : 0,
            entityTypes = what > 2
                ? (int)chance.pick([EntityTypes.INGREDIENT, EntityTypes.COOKIE, EntityTypes.NUT,
                    EntityTypes.ADDITIONAL_MOVES, EntityTypes.BALL])
                : 0,
        };
    }

    private List<T> several<T>(Func<int, T> make) => [.. Enumerable.Range(0, chance.range(0, 4)).Select(make)];

    private int color() => chance.range(1, colors + 1);

    private int bonus() => chance.range(1, (int)BonusTypes.MAX);
}
