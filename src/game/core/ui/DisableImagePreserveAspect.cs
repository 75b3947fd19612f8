namespace Velmora.Game.Core.Ui;

/// <summary>Lets the picture of an element fill it whatever its shape.</summary>
public sealed class DisableImagePreserveAspect : Component
{
    protected override void onCreated()
    {
        if (get<Image>() is { } image)
            image.preserveAspect = false;
    }
}
