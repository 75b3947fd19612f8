/*
 * Writes small asset folders with known mistakes and checks that AssetCheck reports each by file,
 * line and cause. The first folder holds one sound template and several faulty ones, and a
 * question added with ask contributes a finding of its own. A second folder then goes through the
 * same AssetCheck, to show that nothing from the first run is carried over.
 */
using Velmora.Engine;
using Velmora.Tests.Engine.Format;
using Xunit;

namespace Velmora.Tests.Engine.Testing;

public sealed class AssetCheckTests
{
    [Fact]
    public void it_names_everything_that_is_missing()
    {
        using var assets = new AssetFolderFixture();
        assets.write("Good", "<object name='Good'><Image/></object>");
        assets.write("Picture", "<object name='A'><Image sprite='Textures/no_such_picture'/></object>");
        assets.write("Scenes/Lobby", "<scene><use template='Goood'/><object name='B'><Buttn/></object></scene>");
        assets.write("Popup", "<object name='Popup'><Animator controller='Anim'/></object>");
        assets.write("Anim", """
            <animator><layer><state name="Idle"/><state name="Appear"><clip>
            <track of="Title" field="alpha" keys="0: 1"/>
            <event at="0" call="appearanceComplete"/></clip></state></layer></animator>
            """);
        assets.write("Broken", "<object>");
        var check = new AssetCheck();
        // The image in Picture.xml has no sprite to load either, so the name narrows the answer to
        // Good and leaves that file its single finding.
        check.ask<Image>(image => image.sprite == null && image.name == "Good" ? "an empty image" : null);
        string[] expected =
        [
            "assets/Anim.xml:2: there is no object #Title",
            "assets/Anim.xml:3: nothing on Popup of Popup has a public method appearanceComplete",
            "assets/Broken.xml:1: not well-formed",
            "assets/Good.xml:1: Good: an empty image",
            "assets/Picture.xml:1: sprite: there is no Sprite Textures/no_such_picture",
            "assets/Scenes/Lobby.xml:1: there is no component Buttn; did you mean Button?",
            "assets/Scenes/Lobby.xml:1: there is no template Goood; did you mean Good?",
        ];
        var found = check.run(assets.world, assets.files)
            .Where(x => !x.StartsWith("No pictures", StringComparison.Ordinal)).Order(StringComparer.Ordinal).ToArray();
        // The equal count rules out findings that nobody expected; the loop alone would let them
        // pass, as it only looks for the beginnings of those in the list.
        Assert.Equal(expected.Length, found.Length);
        foreach (var problem in expected)
            Assert.Contains(found, x => x.StartsWith(problem, StringComparison.Ordinal));
        using var whole = new AssetFolderFixture();
        whole.write("Good", "<object/>");
        Assert.DoesNotContain(check.run(whole.world, whole.files), x => x.Contains("Broken"));
    }
}
