using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Economy.Wallet;

/// <summary>One meter of the wallet bar.</summary>
public class MeterContext : DataContext
{
    public MeterContext()
    {
        setValue(new SceneEvent(), nameof(show));
        setValue(new SceneEvent(), nameof(hide));
        saturation = 1;
    }

    /// <summary>A copy in front of a popup, which takes no touches.</summary>
    public bool isFake
    {
        get;
        set
        {
            field = value;
            updateWorth();
        }
    }

    public SceneEvent show => getValue<SceneEvent>()!;

    public SceneEvent hide => getValue<SceneEvent>()!;

    public float saturation
    {
        get => getValue<float>();
        set => setValue(value);
    }

    public string? text
    {
        get => getValue<string>();
        set
        {
            setValue(value);
            updateWorth();
        }
    }

    public int sortingOrder
    {
        get => getValue<int>();
        set => setValue(value);
    }

    public bool interactable
    {
        get => getValue<bool>();
        set => setValue(value);
    }

    public bool plusIcon
    {
        get => getValue<bool>();
        set => setValue(value);
    }

    public string? setAnimatorTrigger
    {
        get => getValue<string>();
        set => setValue(value);
    }

    public string? resetAnimatorTrigger
    {
        get => getValue<string>();
        set => setValue(value);
    }

    /// <summary>Put in by the view: where rewards fly to.</summary>
    public Func<Transform?>? getTransform => getValue<Func<Transform?>>();

    /// <summary>Put in by the view: the panel around the meter.</summary>
    public Func<Transform?>? getPanelTransform => getValue<Func<Transform?>>();

    public bool arrowVisible
    {
        get => getValue<bool>();
        set => setValue(value);
    }

    /// <summary>The meters of the rarer currencies stay away while they would only show a nought.</summary>
    private void updateWorth()
    {
        const string key = "isWorthShowing";
        var isWorthShowing = isFake || text != "0";
        if (this[key] as bool? != isWorthShowing)
            setValue(isWorthShowing, key);
    }
}
