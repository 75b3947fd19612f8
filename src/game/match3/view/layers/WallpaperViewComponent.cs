/*
 * Adds to what its base class draws a second picture that depends on the hit points alone.
 */
using Velmora.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Layers;

/// <summary>Wallpaper on a cell; several layers of it curl more.</summary>
public sealed class WallpaperViewComponent : ExpandableViewComponent
{
    private const int MAX_HP = 3;

    [Field] private SpriteRenderer _hpState = null!;

    protected override void show(Modifier modifier)
    {
        base.show(modifier);
        // One hit point shows none; 2 loads wallpaper_hp_2, 3 or more wallpaper_hp_3.
        _hpState.sprite = modifier.hp < 2 ? null : Sprites.load($"Textures/GameField/Cells/Modifiers/wallpaper/wallpaper_hp_{Math.Min(modifier.hp, MAX_HP)}");
    }
}
