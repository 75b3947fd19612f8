namespace Velmora.Game.Ui.Binding.Images;

/// <summary>Lets the image fill up to a share, at a certain speed.</summary>
public sealed class BindImageFillAmountAnimated : BindValue<float>
{
    [Field] private float _speed = 1;
    [Field] private float _delay;

    private float _targetValue;
    private float _delayValue;
    private Image? _image;

    /// <inheritdoc/>
    public override void init()
    {
        _image = get<Image>();
        _targetValue = _image?.fillAmount ?? 0;
        base.init();
    }

    /// <summary>Lets it fill up from empty.</summary>
    public void playAnimation()
    {
        if (_image != null)
            _image.fillAmount = 0;
        _targetValue = 1;
    }

    /// <inheritdoc/>
    protected override void show(float value)
    {
        _targetValue = value;
        _delayValue = _delay;
        if (!sceneObject.isActive && _image != null)
            _image.fillAmount = value;
    }

    /// <inheritdoc/>
    protected override void onFrame()
    {
        if (_image == null || _image.fillAmount == _targetValue)
            return;
        var seconds = World.current.clock.deltaTime;
        if (_delayValue > 0)
            _delayValue -= seconds;
        else
            _image.fillAmount += Math.Clamp(_targetValue - _image.fillAmount, -_speed * seconds, _speed * seconds);
    }
}
