namespace Velmora.Game.Debug.Labels;

/// <summary>Switches a label between its own kind and another.</summary>
public sealed class DataViewerChanger : Component
{
    [Field] private DataViewer _viewer = null!;
    [Field] private DataViewerEnum _changeTo;

    private DataViewerEnum _prevState;

    public void change() => _viewer.changeDataType(_viewer.getDataType() == _prevState ? _changeTo : _prevState);

    protected override void onCreated() => _prevState = _viewer.getDataType();
}
