/*
 * Answers each event of the rules with a sound, an effect from the view's creator, or a movement
 * of a modifier's own view. Places are reckoned in the field's own coordinates, as `cell.position`
 * gives them, and pass through `inWorld` just before they go to the bird helper, the coloured wall
 * or the fly targets. No method returns anything to the rules.
 */
using System.Numerics;
using Velmora.Game.Core.Sound;
using Velmora.Game.Match3.Bonus;
using Velmora.Game.Match3.Elements;
using Velmora.Game.Match3.Elements.Bottles;
using Velmora.Game.Match3.Feedback;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View.BirdHouses;
using Velmora.Game.Match3.View.ColoredWalls;
using Velmora.Game.Match3.View.Generators;
using Velmora.Game.Match3.View.Layers;
using Velmora.Game.Match3.View.Pies;

namespace Velmora.Game.Match3.View.Effects;

/// <summary>Shows what the elements of the field set off, in step with the rules.</summary>
public sealed class ElementView(LevelView view) : IElementView
{
    /// <summary>From where to where, seen from its cell, the stars run that announce a bonus.</summary>
    private static readonly Vector3 _announceStart = new(0, 2.5f, 0);
    private static readonly Vector3 _announceEnd = new(0, 1, 0);

    private readonly ShakeEffect _shake = new();

    private EffectCreationHelper effects => view.effectsCreator;

    public void showItemUncovered(Cell origin, GridPosition size)
    {
        SoundManager.play(SoundKeys.HIDDEN_STATUE_DESTROY);
        // Half the size less one cell leads from the origin cell to the middle of the item: 2 by 2
        // gives (1, -1) * SIZE / 2, half a cell right and down, and 1 by 1 gives no shift.
        effects.play(EffectNames.COLLECT_NAME, origin.position + new Vector3(size.x - 1, 1 - size.y, 0) * Cell.SIZE / 2);
    }

    public void burstPie(Cell cell, CellModifierTypes type)
    {
        SoundHelper.playExplosionSound(EntityExplosionTypes.PIE);
        _shake.apply(cell, cell.levelModel.getAllCells(), ShakeTypes.RR, false);
        effects.play(EffectNames.PIE_WAVE_NAME, cell.position);
        if (type != CellModifierTypes.BOMB_PIE)
            return;
        var blast = effects.create<BombPieDestroyEffect>();
        // The cell must be set before `initialize`, which places the copy by it.
        blast.cellForEffect = cell;
        blast.initialize();
        blast.apply();
    }

    public void flyDrop(Cell bottle, Cell target)
    {
        // Without a template there is no copy, and the drop is just not shown. Speed and delay are
        // the bottle command's own, so picture and command share their timing.
        if (effects.pool.getEffectInstanceByName(EffectNames.TRAIL_EFFECT_NAME) is { } trail)
            TrailEffect.spawnEffect(trail, bottle.position, target.position, BaseBottleCommand.speed, BaseBottleCommand.delay);
    }

    public void flyBird(Cell house, Cell target, float seconds)
    {
        // A house with a known root sends the bird from the lower right corner of the root cell,
        // the middle of a 2 by 2 block, whichever of its cells was given.
        var start = house.compositeRootItemCoord.TryGetValue(CellModifierTypes.BIRD_HOUSE, out var root)
            ? house.getCellByPosition(root)!.position + new Vector3(1, -1, 0) * Cell.SIZE / 2
            : house.position;
        BirdHouseFlyHelper.instance?.fly(inWorld(start), inWorld(target.position), null, seconds);
    }

    public void showPieceChanged(Cell cell)
    {
        SoundManager.play(cell.hasBonus() ? SoundKeys.BONUS_CREATION : SoundKeys.ENTITY_DROPPED_DOWN);
        effects.play(EffectNames.BONUS_SPAWN_NAME, cell.position);
    }

    public void flyToWall(Cell from, Cell wall, float seconds) =>
        viewOf<ColoredWallView>(wall, CellModifierTypes.COLORED_WALL)?.attract(inWorld(from.position), seconds);

    public void showSpread(Cell cell, CellModifierTypes type) => SoundHelper.playSpreadSound(type);

    public void playSpawnAnimation(Cell generator) => viewOf<GeneratorView>(generator, CellModifierTypes.GENERATOR)?.playSpawnAnimation();

    /// <summary>
    /// The stars gather outside the field: they stay longer than the bonus does in its first cell, and must hide no piece.
    /// </summary>
    public void showBonusEnters(Cell cell)
    {
        // A cell with none at (0, -1), which is the one above it, is the first of its column;
        // elsewhere no stars are shown.
        if (cell.getCellByPosition(cell.positionInModel + (0, -1)) == null)
            view.flyTargets.showBonusApperanceOnField(inWorld(cell.position + _announceStart), inWorld(cell.position + _announceEnd));
    }

    /// <summary>
    /// Null when the cell lacks the modifier or its view is of another kind; the callers then skip
    /// the animation.
    /// </summary>
    private static T? viewOf<T>(Cell cell, CellModifierTypes type) where T : ModifierView =>
        cell.getModifierByType(type)?.modifierView as T;

    private Vector3 inWorld(Vector3 place) => new(view.transform.toWorld(place.AsVector2()), 0);
}
