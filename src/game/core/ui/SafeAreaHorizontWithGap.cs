namespace Velmora.Game.Core.Ui;

/// <summary>Keeps a panel clear of what covers the screen at its edge, by a multiple of what is covered.</summary>
public sealed class SafeAreaHorizontWithGap : SafeAreaHorizont
{
    [Field] private float gap = 1;

    protected override float distanceFor(float indent) => indent * gap;

    protected override void onSideFound(float? screenX) =>
        Log.info($">>>> Side of {name} : {(isLeftSide ? "Left" : "Right")} screenPos: {screenX}");
}
