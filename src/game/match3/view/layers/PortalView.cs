using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Layers;

/// <summary>One end of a portal: a ring under the cell where pieces go in, or over the one where they come out.</summary>
public sealed class PortalView : ModifierView
{
    [Field] private SceneObject _entry = null!;
    [Field] private SceneObject _exit = null!;

    protected override void setUp(Modifier modifier) => (modifier.portalData is { isInType: false } ? _exit : _entry).setActive(true);
}
