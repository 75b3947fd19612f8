using Velmora.Engine;
using Velmora.Game.Core.Sound;
using Velmora.Game.Match3.Model;
using Xunit;

namespace Velmora.Tests.Game.Core.Sound;

public class SoundTests
{
    [Fact]
    public void everythingThatTheFieldCanSayHasASound()
    {
        using var world = new World();
        var settings = Resources.load<SoundManagerSettings>("Scriptable Object Controls/Sound/SoundManagerSettings")!;
        Assert.NotNull(settings.backgroundMusic);
        Assert.NotNull(settings.m3BackgroundMusic);
        Assert.True(settings.sounds.Count > 65);
        Assert.All(settings.sounds.Values.Concat(settings.uiSounds.Values).Concat(settings.comboSounds.Values), static clip => Assert.True(clip.length > 0));
        Assert.Equal(5, settings.comboSounds.Count);
    }
}
