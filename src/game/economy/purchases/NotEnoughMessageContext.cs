using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Economy.Purchases;

/// <summary>A message that floats up and says what a thing would have cost.</summary>
public class NotEnoughMessageContext : DataContext
{
    public const string NAME = "notEnoughMessage";

    public NotEnoughMessageContext() => show = false;

    /// <summary>The message starts when this turns true.</summary>
    public bool show
    {
        get => getValue<bool>();
        set => setValue(value);
    }

    public string? title
    {
        get => getValue<string>();
        set => setValue(value);
    }

    public string? message
    {
        get => getValue<string>();
        set => setValue(value);
    }
}
