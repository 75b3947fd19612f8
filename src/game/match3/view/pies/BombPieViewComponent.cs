using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View.Layers;

namespace Velmora.Game.Match3.View.Pies;

/// <summary>A pie with a fuse, whose number says how many more hits it takes.</summary>
public sealed class BombPieViewComponent : ModifierView
{
    [Field] private Label _hpLabel = null!;

    protected override void show(Modifier modifier) => _hpLabel.text = modifier.hp.ToString();
}
