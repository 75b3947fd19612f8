using Velmora.Game.Economy;

namespace Velmora.Tools.Life;

/// <summary>One currency going up or down.</summary>
/// <param name="level">The level that was next then.</param>
/// <param name="cause">What has paid it.</param>
public readonly record struct Movement(CurrencyTypes currency, int amount, int level, string cause = "")
{
    public const string WIN = "wins";
}
