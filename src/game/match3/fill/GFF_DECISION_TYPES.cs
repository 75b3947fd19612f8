namespace Velmora.Game.Match3.Fill;

/// <summary>How the next refill is planned.</summary>
public enum GFF_DECISION_TYPES
{
    STANDART = 0,
    QUICK_AUTOFILL = 1,
    FULL_BUDGET_AUTOFILL = 2,
}
