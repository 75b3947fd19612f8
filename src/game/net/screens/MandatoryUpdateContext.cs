using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Net.Screens;

/// <summary>What is new in the builds since this one.</summary>
public sealed class MandatoryUpdateContext : DataContext
{
    public const string NAME = "mandatoryUpdate";

    public MandatoryUpdateContext(string text) => updateText = text;

    public string updateText
    {
        get => getValue<string>() ?? "";
        private set => setValue(value);
    }
}
