namespace Velmora.Spare.Match3;

/// <summary>Why the field must be acted on. Nothing says so today.</summary>
public static class ReasonTypes
{
    public const string NO_MATCHES = "No matches";
    public const string NEED_EXPLODE = "Combination(s) need be explode";
    public const string INCORRECT_SWITCH = "Incorrect Switch";
}
