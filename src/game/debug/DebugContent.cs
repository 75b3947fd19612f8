using Velmora.Game.Core.Constants;

namespace Velmora.Game.Debug;

/// <summary>Builds a template behind the switcher on its object once that has opened, so that players never load it.</summary>
public sealed class DebugContent : Component
{
    [Field] private string _template = "";

    protected override void onFirstFrame()
    {
        if (get<EnviromentSwitcher>() is { isOpen: true })
            Resources.load<SceneObject>(_template)?.copy(transform);
    }
}
