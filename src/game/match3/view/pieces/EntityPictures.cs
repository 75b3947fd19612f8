/*
 * Builds a sprite path from a piece's type, subtype and hit points, loads the sprite and remembers
 * it. Both ways of asking end in one lookup, which works out a name only for a new key.
 */
using Velmora.Game.Core.Constants;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Pieces;

/// <summary>Finds the picture that fits a piece.</summary>
public static class EntityPictures
{
    private static readonly Shared<Dictionary<(EntityTypes, int, int), Sprite?>> _known = new(static () => []);

    public static Sprite? find(Entity entity) => find(entity.entityType, entity.subtype, entity.hp);

    /// <summary>Null for a piece that has no kind or colour, as behind an empty window.</summary>
    public static Sprite? find(EntityTypes type, int subtype, int hp)
    {
        // A subtype of 0 stops only gems, balls and bonuses; a tulip with 0 goes on.
        if (type == EntityTypes.NONE || subtype <= 0 && type is EntityTypes.GEM or EntityTypes.BALL or EntityTypes.BONUS)
            return null;
        var key = (type, subtype, hp);
        // A null result is kept too, so the same key isn't loaded again.
        if (!_known.value.TryGetValue(key, out var sprite))
            _known.value[key] = sprite = Sprites.load(ApplicationConstants.ENTITIES_FOLDER + nameOf(type, subtype, hp));
        return sprite;
    }

    /// <summary>
    /// The multicolour arm must stand before the other ball arm, as it borrows the gem's name. A
    /// nut with 5 hit points is clamped to 3.
    /// </summary>
    private static string nameOf(EntityTypes type, int subtype, int hp) => type switch
    {
        EntityTypes.BALL when subtype == (int)GemColors.MULTICOLOR => nameOf(EntityTypes.GEM, subtype, hp),
        EntityTypes.BALL => $"Balls/entity_{(int)type}{subtype}{Math.Clamp(hp, 1, 5)}",
        EntityTypes.COOKIE or EntityTypes.NUT or EntityTypes.RING_BOX or EntityTypes.NO_RING_BOX =>
            $"entity_{(int)type}{Math.Clamp(hp, 1, 3)}",
        EntityTypes.ADDITIONAL_MOVES => $"entity_{(int)type}{Math.Clamp(subtype, 1, 10)}",
        EntityTypes.INGREDIENT => $"entity_{(int)type}{Math.Clamp(subtype, 1, 2)}",
        EntityTypes.TULIP or EntityTypes.CRYSTAL => $"entity_{(int)type}{Math.Clamp(subtype, 0, 1)}",
        EntityTypes.KEY => $"entity_{(int)type}0",
        _ => $"entity_{(int)type}{subtype}",
    };
}
