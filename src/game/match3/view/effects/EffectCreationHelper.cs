using System.Numerics;
using Velmora.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View.Pieces;

namespace Velmora.Game.Match3.View.Effects;

/// <summary>Finds the burst that fits what happens to a piece, and shows it.</summary>
public sealed class EffectCreationHelper(EffectsPool pool)
{
    /// <summary>Seconds until a new bonus pops up, for which its animation waits: what was there before melts into it.</summary>
    public const float GATHER_TIME = 0.16f;

    /// <summary>The pieces that fly together into a bonus don't burst where they were.</summary>
    private readonly HashSet<Entity> _silent = new(ReferenceEqualityComparer.Instance);

    public EffectsPool pool { get; } = pool;

    /// <summary>Lets crystals fly from a bonus to their counter; set by the screen that has one.</summary>
    public Action<Entity, int>? launchCrystals;

    public GameFieldEffect? play(string name, Vector3 localPosition, float angle = 0) => pool.play(name, localPosition, angle);

    /// <summary>Keeps the next end of a piece quiet.</summary>
    public void keepQuiet(Entity entity) => _silent.Add(entity);

    public void showEntityDestroyed(Cell cell, Entity entity)
    {
        if (_silent.Remove(entity))
            return;
        var place = placeOf(cell, entity);
        switch (entity.entityType)
        {
            case EntityTypes.GEM or EntityTypes.BALL:
                pool.play("gem_destroy_effect", place, 0, entity.gemColor);
                break;
            case EntityTypes.TULIP:
                play("tulip_destroy_effect", place);
                break;
            case EntityTypes.INGREDIENT or EntityTypes.CRYSTAL or EntityTypes.KEY:
                play("collect_effect", place);
                break;
        }
    }

    /// <summary>A piece has lost a hit point, or the last one.</summary>
    public void showEntityHit(Cell cell)
    {
        var entity = cell.entity!;
        var place = placeOf(cell, entity);
        switch (entity.entityType)
        {
            case EntityTypes.COOKIE:
                play($"CookieDestroyEffects/cookie_destroy_effect_{entity.hp}", place);
                break;
            case EntityTypes.NUT:
                play($"HazelnutDestroyEffects/hazelnut_destroy_effect_{entity.hp}", place);
                break;
            case EntityTypes.ADDITIONAL_MOVES:
                play($"Add Moves Effects/addmoves_destroy_effect_{entity.subtype}", place);
                break;
            case EntityTypes.RING_BOX or EntityTypes.NO_RING_BOX:
                play("ring_box_destroy_effect", place);
                break;
        }
    }

    /// <summary>The piece of the cell is about to become a bonus.</summary>
    public void showBonusAppear(Cell cell)
    {
        play("bonus_appear_effect", cell.position);
        if (cell.entity?.viewComponent is EntityView piece && pool.getEffectInstanceByName("gathering_piece")?.get<PictureFlight>() is { } flight)
            flight.gather(piece.renderer.sprite, piece.transform.localPosition, cell.position, GATHER_TIME);
    }

    private static Vector3 placeOf(Cell cell, Entity entity) => (entity.viewComponent as EntityView)?.transform.localPosition ?? cell.position;
}
