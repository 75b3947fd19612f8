namespace Velmora.Game.Account.Progress;

/// <summary>On which day a bonus was last looked for.</summary>
public sealed class BonusAvailableData
{
    public int lastCheckFCD;
}
