using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View.Layers;

namespace Velmora.Game.Match3.View.Wallpaper;

/// <summary>Wallpaper on a cell, with a sheet pasted over it where it takes more than one hit.</summary>
public sealed class WallpaperViewComponent : ExpandableCellViewComponent
{
    [Field] private SpriteRenderer _sheet = null!;

    /// <summary>For two hit points, three, and so on; the last stands for all above.</summary>
    [Field] private List<Sprite> _sheets = [];

    protected override CellModifierTypes kModifierType => CellModifierTypes.WALLPAPER;

    protected override void show(Modifier modifier)
    {
        _sheet.sprite = modifier.hp < 2 ? null : _sheets[Math.Min(modifier.hp - 2, _sheets.Count - 1)];
        base.show(modifier);
    }
}
