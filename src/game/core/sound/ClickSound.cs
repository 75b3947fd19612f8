namespace Velmora.Game.Core.Sound;

/// <summary>Lets the button on the same object be heard. A file can't wire it to the manager, which lives in another scene.</summary>
public sealed class ClickSound : Component
{
    /// <summary>Whether it plays the jingle of a level's start in place of the click.</summary>
    [Field] private bool _startsLevel;

    protected override void onCreated() => get<Button>()?.click.add(play);

    private void play()
    {
        if (_startsLevel)
            SoundManager.instance?.onLevelStart();
        else
            SoundManager.instance?.onButtonClick();
    }
}
