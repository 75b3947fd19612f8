namespace Velmora.Engine;

/// <summary>
/// Data with a file of its own, which many objects refer to by its path. Its members
/// marked with <see cref="FieldAttribute"/> are read from the file.
/// </summary>
public abstract class DataAsset
{
    /// <summary>The last part of its path.</summary>
    public string name { get; set; } = "";

    /// <summary>Called once, when all members have been read.</summary>
    protected internal virtual void onLoaded() { }
}
