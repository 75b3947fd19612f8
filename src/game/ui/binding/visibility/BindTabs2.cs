namespace Velmora.Game.Ui.Binding.Visibility;

/// <summary>Shows one of several tabs.</summary>
public sealed class BindTabs2 : BindValue<int>
{
    [Field] private List<SceneObject> _tabs = [];

    /// <inheritdoc/>
    protected override void show(int value)
    {
        if (_tabs.Count == 0)
        {
            Log.error("[BindTabs2] Tab reference in null");
            return;
        }
        for (var i = 0; i < _tabs.Count; i++)
        {
            if (exists(_tabs[i]))
                _tabs[i].setActive(false);
            else
                Log.error($"[BindTabs2] {sceneObject.path} lacks its tab {i}");
        }
        if (value < 0 || value >= _tabs.Count)
            Log.error($"[BindTabs2] binding error. Incorrect index {value}");
        else if (exists(_tabs[value]))
            _tabs[value].setActive(true);
    }
}
