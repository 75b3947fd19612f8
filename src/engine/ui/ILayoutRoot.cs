namespace Velmora.Engine;

/// <summary>Something whose size comes from outside the tree.</summary>
internal interface ILayoutRoot
{
    /// <summary>Takes the size and place of what it follows.</summary>
    void follow();
}
