using System.Numerics;

namespace Velmora.Game.Core.Ui;

/// <summary>Lets the pictures that are drawn with a material of the shader "UI/Scroll" run endlessly.</summary>
public sealed class ScrollTexture : Component
{
    private const string OFFSET_X = "_MainTexX";
    private const string OFFSET_Y = "_MainTexY";

    [Field] private Material? scrollableMaterial;
    [Field] private Vector2 direction = Vector2.UnitX;

    /// <summary>Whole pictures a second.</summary>
    [Field] private float speed = 1;

    public Vector2 currentOffset { get; private set; }

    protected override void onFirstFrame()
    {
        if (scrollableMaterial != null)
            currentOffset = new Vector2(scrollableMaterial.getFloat(OFFSET_X), scrollableMaterial.getFloat(OFFSET_Y));
    }

    protected override void onFrame()
    {
        currentOffset += direction * speed * World.current.clock.deltaTime;
        scrollableMaterial?.setFloat(OFFSET_X, currentOffset.X);
        scrollableMaterial?.setFloat(OFFSET_Y, currentOffset.Y);
    }
}
