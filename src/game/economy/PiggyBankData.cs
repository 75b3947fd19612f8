namespace Velmora.Game.Economy;

/// <summary>What has gathered in the piggy bank.</summary>
public sealed class PiggyBankData
{
    public int currency;
}
