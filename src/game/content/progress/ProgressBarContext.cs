using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Content.Progress;

/// <summary>What the loading progress bar shows.</summary>
public sealed class ProgressBarContext : DataContext
{
    public const string NAME = "progressBar";

    /// <summary>The progress as text, such as "30%".</summary>
    public string? percent { get => getValue<string>(); set => setValue(value); }

    /// <summary>From 0 to 1.</summary>
    public float progress { get => getValue<float>(); set => setValue(value); }

    public bool enable { get => getValue<bool>(); set => setValue(value); }

    public string? text { get => getValue<string>(); set => setValue(value); }
}
