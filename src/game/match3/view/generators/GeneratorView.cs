using Velmora.Game.Core.Constants;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View.Layers;
using Velmora.Game.Match3.View.Pieces;
using static Velmora.Game.Match3.Model.GeneratorDropTypes;

namespace Velmora.Game.Match3.View.Generators;

/// <summary>A machine whose dial shows what it drops.</summary>
public sealed class GeneratorView : ModifierView
{
    /// <summary>It comes with the picture for gems of any colour.</summary>
    [Field] private SpriteRenderer _icon = null!;

    public void playSpawnAnimation() => animator?.setTrigger(AnimationStatesConstants.GEM__DESTROY);

    /// <summary>The template's icon has the size of a piece; a larger picture is fitted into the dial.</summary>
    protected override void setUp(Modifier modifier)
    {
        var icon = _icon.sprite = findIcon(modifier.generatorDrop?.type ?? NONE)!;
        _icon.transform.localScale *= Cell.SIZE / Math.Max(icon.size.X, icon.size.Y);
    }

    private Sprite? findIcon(GeneratorDropTypes type) => type switch
    {
        var drop and >= COOKIE_1 and <= COOKIE_3 => EntityPictures.find(EntityTypes.COOKIE, 0, drop - COOKIE_1 + 1),
        var drop and >= NUTS_1 and <= NUTS_3 => EntityPictures.find(EntityTypes.NUT, 0, drop - NUTS_1 + 1),
        var drop and >= VERT_ROCKET and <= BOMB =>
            EntityPictures.find(EntityTypes.BONUS, (int)BonusTypes.ROCKET_V + (drop - VERT_ROCKET), 0),
        var drop and (ICE_1 or ICE_2) => Sprites.load(ApplicationConstants.ENTITIES_MODIFIERS_FOLDER + "mod_1" + (drop - ICE_1 + 1)),
        var drop and >= BALL_1 and <= BALL_3 => Sprites.load(ApplicationConstants.ENTITIES_BALLS_FOLDER + "ball_goal_" + (drop - BALL_1 + 1)),
        RANDOM_BONUS => Sprites.load(ApplicationConstants.BOOSTER_TEXTURES_FOLDER + "bonus_goal"),
        _ => _icon.sprite,
    };
}
