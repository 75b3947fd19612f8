namespace Velmora.Engine;

/// <summary>Marks a static field that only remembers what is the same for every game in the process, such as facts about types.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class MemoAttribute : Attribute;
