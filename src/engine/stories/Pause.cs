namespace Velmora.Engine;

/// <summary>Lets a story wait a moment.</summary>
public sealed class Pause : StoryAction
{
    [Field] private float _seconds = 1;

    /// <inheritdoc/>
    protected override void onEnter() => finishAfter(Delay.seconds(_seconds));
}
