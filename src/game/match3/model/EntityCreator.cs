namespace Velmora.Game.Match3.Model;

/// <summary>Makes a piece that has never been on a field, with its picture where there is a screen.</summary>
public static class EntityCreator
{
    public static Entity createEntity(EntityTypes type, int subtype, int hp, LevelModel model, IFieldViews? views)
    {
        var entity = new Entity { subtype = subtype };
        entity.initialize(model, type);
        entity.hp = getHP(type, subtype, hp);
        entity.viewComponent = views?.createEntityView(entity);
        return entity;
    }

    /// <summary>Kinds that count hits begin with their subtype where no hit points are given.</summary>
    public static int getHP(EntityTypes type, int subtype, int hp) =>
        type == EntityTypes.BALL ? hp
        : !EntityExtMethods.hasHP(type) ? 0
        : hp > 0 ? hp : subtype;
}
