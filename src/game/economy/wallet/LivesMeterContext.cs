namespace Velmora.Game.Economy.Wallet;

/// <summary>The meter of the lives: the time to the next one, and their number on the heart.</summary>
public sealed class LivesMeterContext : MeterContext
{
    public LivesMeterContext()
    {
        livesText = "";
        unlimited = false;
    }

    public string? livesText
    {
        get => getValue<string>();
        set => setValue(value);
    }

    public bool unlimited
    {
        get => getValue<bool>();
        set => setValue(value);
    }
}
