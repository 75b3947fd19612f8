using Velmora.Engine;
using Velmora.Game.App.Session;
using Velmora.Game.Core.Sound;
using Velmora.Game.Match3.Feedback;
using Velmora.Game.Match3.Model;
using Xunit;

namespace Velmora.Tests.Game.Core.Sound;

public class SoundTests
{
    private const string SETTINGS = "Scriptable Object Controls/Sound/SoundManagerSettings";

    [Fact]
    public void everythingThatTheFieldCanSayHasASound()
    {
        using var world = new World();
        var settings = Resources.load<SoundManagerSettings>(SETTINGS)!;
        Assert.NotNull(settings.backgroundMusic);
        Assert.NotNull(settings.m3BackgroundMusic);
        Assert.True(settings.sounds.Count > 65);
        Assert.All(settings.sounds.Values.Concat(settings.uiSounds.Values).Concat(settings.comboSounds.Values), static clip => Assert.True(clip.length > 0));
        Assert.Equal(5, settings.comboSounds.Count);
        Assert.Empty(Enum.GetValues<UISoundKeys>().Except(settings.uiSounds.Keys));
    }

    [Fact]
    public void noHitOnTheFieldAsksForASoundThatIsMissing() => GameDriver.play(async game =>
    {
        GameSession.enableUnitTests();
        GameSession.getServiceLocator().registerService<ISoundSettings>(new SoundSettings());
        Resources.parseTemplate($"""<object name="Sounds"><AudioSource/><SoundManager settings="{SETTINGS}" sfxSource="."/></object>""", "test")!.copy();
        foreach (var type in Enum.GetValues<CellModifierTypes>())
        {
            SoundHelper.playRemoveHPSound(type);
            SoundHelper.playDestroySound(type);
        }
        Array.ForEach(Enum.GetValues<EntityModifierTypes>(), SoundHelper.playDestroySound);
        Array.ForEach(Enum.GetValues<EntityTypes>(), SoundHelper.playDestroyEntitySound);
        Array.ForEach(Enum.GetValues<EntityExplosionTypes>(), SoundHelper.playExplosionSound);
        for (var matches = 0; matches < 10; matches++)
            SoundHelper.playMachSound(matches);
        SoundManager.play(SoundKeys.PLACEHOLDER4);
        await game.frames();
        Assert.Equal(["Can't find PLACEHOLDER4 sound"], game.log);
    });
}
