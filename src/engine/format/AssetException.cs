namespace Velmora.Engine;

/// <summary>Something is wrong in an asset file. The message names file and line.</summary>
public sealed class AssetException : Exception
{
    /// <summary>Makes one for a place in a file.</summary>
    public AssetException(string file, int line, string problem) : base($"{file}:{line}: {problem}") { }

    /// <summary>Makes one for an element.</summary>
    public AssetException(AssetNode node, string problem) : this(node.file, node.line, problem) { }
}
