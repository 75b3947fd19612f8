using Velmora.Game.Debug.Haptics;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Debug.Trials;

/// <summary>Lets the screen for vibrations be tried on a desktop: what a phone would do is written into a label.</summary>
public sealed class PretendedPhone : Component
{
    private readonly RecordingVibrator _vibrator = new();

    [Field] private bool _isIos;
    [Field] private Label? _told;

    protected override void onCreated()
    {
        _ = _isIos ? _vibrator.asIos() : _vibrator.asAndroid();
        Model.instance.registerContext(HapticDebugContext.NAME, new HapticDebugContext());
    }

    protected override void onFrame()
    {
        if (_vibrator.played is [.., var last])
            _told?.text = last;
    }
}
