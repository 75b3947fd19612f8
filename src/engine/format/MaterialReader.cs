/*
 * Turns one asset node into a Material: the shader is required, blendMode is read as an enum, and
 * each other attribute becomes a float under its own name.
 */
namespace Velmora.Engine;

/// <summary>Reads materials: a shader, a blend mode and the shader's numbers.</summary>
internal static class MaterialReader
{
    internal static Material read(AssetNode node)
    {
        var material = new Material(node["shader"] ?? throw new AssetException(node, "<material> needs shader=\"…\""));
        try
        {
            foreach (var (name, value) in node.attributes)
            {
                if (name == "blendMode")
                    material.blendMode = (BlendMode)ValueReader.readFor(typeof(BlendMode), value)!;
                else if (name != "shader")
                    material.setFloat(name, Numbers.read(value));
            }
        }
        catch (FormatException e)
        {
            // The readers know only the text, so the node joins here to tell where it stands.
            throw new AssetException(node, e.Message);
        }
        return material;
    }
}
