namespace Velmora.Engine;

/// <summary>Keeps groups, fitted labels and canvases arranged, and brings them up to date just before somebody reads a place.</summary>
internal sealed class Layout
{
    private bool _isDirty;

    /// <summary>Called before a place or size is read.</summary>
    internal void settle(Transform reader)
    {
        if (_isDirty)
            settleAll();
    }

    /// <summary>Called when a rectangle was given another size or anchor.</summary>
    internal void resized(Transform element) { }

    /// <summary>Called when children came, went or changed places below an object.</summary>
    internal void childrenChanged(Transform parent) { }

    private void settleAll() => _isDirty = false;
}
