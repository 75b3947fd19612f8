/*
 * Shows that the checks of the game's assets and sources find nothing in what ships and do name
 * each kind of mistake. A test sets up a small faulty case, in a temporary folder, in a changed
 * configuration or with the private types at the end, runs one check and compares its messages.
 * Assert.Collection also fixes their number and order, so a false alarm fails the test as much as
 * a missed fault; where Contains stands, other messages may come along.
 */
using Velmora.Check;
using Velmora.Engine;
using Velmora.Game.Account.Login;
using Velmora.Game.Content;
using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Registry;
using Velmora.Game.Economy;
using Velmora.Game.Economy.Store;
using Velmora.Game.Inbox;
using Velmora.Game.Match3.Elements;
using Velmora.Game.Match3.Elements.Descriptions;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;
using Velmora.Game.Net.Transport;
using Velmora.Game.Rooms.Scene.Data;
using Velmora.Game.Ui.Popups;
using Velmora.Rooms;
using Velmora.Server.Events;
using Velmora.Server.Store;
using Velmora.Tests.Engine.Format;
using Velmora.Tools.Levels;
using Xunit;

namespace Velmora.Tests.Tools;

public sealed class GameAssetsTests
{
    [Fact]
    public void all_assets_of_the_game_are_whole() => Assert.Empty(GameAssets.check());

    [Fact]
    public void a_table_that_no_step_makes_is_named()
    {
        var project = Directory.CreateTempSubdirectory("velmora").FullName;
        var steps = Directory.CreateDirectory(Path.Combine(project, "src/server/store/schema")).FullName;
        // lamp is made and old_lamp becomes spare_lamp, so both names that the code below uses are
        // known. What remains is the misspelt lapm and candle, which no step makes; 007 is the
        // last step, so the advice names 008.
        File.WriteAllText(Path.Combine(steps, "007-lamps.sql"), "CREATE TABLE lamp (id);\nCREATE TABLE old_lamp (id);\nALTER TABLE old_lamp RENAME TO spare_lamp;");
        File.WriteAllText(Path.Combine(project, "src/server/Lights.cs"), """
            run("INSERT INTO lamp VALUES (1)"); run("UPDATE lapm SET id = 2"); find("SELECT id FROM spare_lamp JOIN candle JOIN pragma_table_info('lamp')");
            """);
        // ToList brings the check to its end before the folder it reads is deleted.
        var problems = TableCheck.run(project).ToList();
        Directory.Delete(project, true);
        Assert.Collection(problems,
            static problem => Assert.Contains("the table lapm", problem),
            static problem => Assert.StartsWith("src/server/Lights.cs uses the table candle, which nothing makes: add a step src/server/store/schema/008-candle.sql", problem));
    }

    [Fact]
    public void a_table_of_which_a_sign_in_knows_nothing_is_named()
    {
        using var store = new Database(null);
        // The table belongs to a player by its player_id, but nothing says what becomes of its
        // rows at a sign-in.
        store.run("CREATE TABLE lamp (player_id TEXT PRIMARY KEY)");
        Assert.Contains(TableCheck.findUndecided(store), static problem => problem.Contains("add [\"lamp\"] = TableFate.Moves"));
    }

    [Fact]
    public void levels_that_keep_a_bird_and_broken_ones_are_named()
    {
        var folder = Directory.CreateTempSubdirectory("velmora").FullName;
        var level = new LevelVO();
        // The gap in the third row is at (2,2). What comes down in that column stops above it, at
        // (2,1), and never gets to the bottom row.
        LevelDrawing.read("moves 20\ncolors 4\ncollect INGREDIENT_2 3\n\nH . . .\n. . . .\n. . - .\n; ; ; ;\n", level);
        File.WriteAllText(Path.Combine(folder, "1.json"), LevelText.write(new LevelContainerVO { level = 1, data = level }));
        // The second file can't be read as JSON at all. The third can, but has no level in it, and
        // gets a different message.
        File.WriteAllText(Path.Combine(folder, "2.json"), "{,}");
        File.WriteAllText(Path.Combine(folder, "3.json"), "{}");
        var problems = LevelsCheck.run(folder).ToList();
        Directory.Delete(folder, true);
        Assert.Collection(problems,
            static problem => Assert.EndsWith("1.json: clocks or birds that come down in (2,1) find no way out there", problem),
            static problem => Assert.Contains("2.json: ", problem),
            static problem => Assert.EndsWith("3.json: it describes no level", problem));
    }

    [Fact]
    public void a_misspelt_key_and_texts_out_of_order_are_named()
    {
        var folder = Directory.CreateTempSubdirectory("velmora").FullName;
        Directory.CreateDirectory(Path.Combine(folder, "Data/Configs"));
        // Two faults: "level" comes after "play", and the Russian text of "play" is only a blank,
        // which counts as none.
        File.WriteAllText(Path.Combine(folder, "Data/Configs/localization.json"), """{"strings":{"Well Done!":{"10":"!","30":"!"},"play":{"10":"Play","30":" "},"level":{"10":"Level","30":"Уровень"}}}""");
        Directory.CreateDirectory(Path.Combine(folder, "Data/Texts"));
        File.WriteAllText(Path.Combine(folder, "Data/Texts/Lamps.json"), """{"lamp":{"10":"Lamp","30":"Лампа"},"candle":{"10":"Candle"}}""");
        // The first line must stay without a message: its key with a blank exists, lamp comes from
        // Lamps.json, and myStrings.x is no text key. levle in the second line and plays in the
        // third are the misspelt ones.
        File.WriteAllText(Path.Combine(folder, "Screen.xml"), """
            <object><Bind key=".strings.Well Done!" other="strings.play" own="myStrings.x" lamp=".strings.lamp"/>
              <object><Bind template="{{.strings.level}} {{strings.levle}}"/></object>
              <Bind key=".strings.plays"/>
            </object>
            """);
        var problems = TextCheck.run(new AssetFiles(folder)).ToList();
        Directory.Delete(folder, true);
        Assert.Collection(problems,
            static problem => Assert.Contains("\"level\" has to stand before \"play\"", problem),
            static problem => Assert.Contains("\"play\" has no text in Russian (30)", problem),
            static problem => Assert.Contains("Data/Texts/Lamps.json: \"candle\" has no text in Russian (30)", problem),
            static problem => Assert.Contains("Screen.xml:2: there is no text levle", problem),
            static problem => Assert.Contains("Screen.xml:3: there is no text plays; did you mean play?", problem));
    }

    [Fact]
    public void a_product_that_is_only_half_there_is_named()
    {
        using var world = new World();
        var configs = new EmbeddedConfigProvider();
        // The item goes into the very configuration that the check reads from the same provider.
        // Each of its gaps gives a message of its own: name, price, reward and picture.
        configs.getConfig<ShopConfig>().items.Add(
            new ShopItem { storePurchaseId = "Lamp", rewardId = 9999, graphics = "Textures/Shop/lamp@2x.png" });
        Assert.Collection(ProductCheck.run(configs),
            static problem => Assert.Equal("Data/Configs/shop.json: Lamp has no text productLamp", problem),
            static problem => Assert.Contains("no price", problem),
            static problem => Assert.Contains("reward 9999", problem),
            static problem => Assert.Contains("lamp@2x.png", problem));
    }

    [Fact]
    public void a_room_that_opens_too_early_and_costs_too_little_is_told_what_is_usual()
    {
        using var world = new World();
        var rooms = new RoomSources(AssetFolder.find()).rooms;
        var economy = new EmbeddedConfigProvider().getConfig<EconomyConfig>();
        Assert.Empty(FurnitureCheck.findUnusual(rooms, economy));
        // The shed borrows the boxes of the intro area and says nothing of when it opens, so it is
        // both too cheap and too early. The rooms that ship were found in order just before, so
        // both messages are its own.
        var shed = new RoomSource { name = "shed", type = RoomType.REGULAR, boxes = rooms.Find(static room => room.type == RoomType.INTRO_AREA)!.boxes };
        Assert.Collection(FurnitureCheck.findUnusual([.. rooms, shed], economy),
            problem => Assert.Contains($"shed: 5 other rooms open right after the porch, which is enough: add \"opensAfter\": {rooms.Count}", problem),
            static problem => Assert.Contains("shed: on average a box costs 0.8 wins", problem));
    }

    [Fact]
    public void an_element_that_is_only_half_there_is_named()
    {
        using var world = new World();
        // A description without faults is the starting point. Each with-expression copies it and
        // spoils one property, so the faults don't add up from line to line.
        var whole = ElementTable.of(CellModifierTypes.WOOD_BOX);
        Assert.Empty(findFaults(whole));
        // R is a letter that drawings already use. The sign # below is the box's own, but "(7)"
        // after it is a notation that the drawings don't know.
        Assert.Contains("means something else already; free are ", findFaults(whole with { letter = new ElementLetter('R', "2", "box") }));
        Assert.Contains("teach it to tools/levels/ElementLetters.cs",
            findFaults(whole with { letter = new ElementLetter('#', "(7)", "box") }));
        Assert.Contains("belongs to PIE", findFaults(whole with { goal = new ElementGoal(Target.RemoveTypes.PIE, "mod_41") }));
        Assert.Contains("Modifiers/mod_4.svg, the icon",
            findFaults(whole with { goal = new ElementGoal(Target.RemoveTypes.WOOD_BOX, "mod_4") }));
        Assert.Contains("no hit counts", findFaults(whole with { counted = CountedHits.None }));
        Assert.Contains("no \"hitPoints\"", findFaults(whole with { hitPoints = null }));
        // The box has no picture of its own for a sixth hit point, so the range is one too long.
        Assert.Contains("wood_box.xml looks the same with 5 and 6 hit points", findFaults(whole with { hitPoints = new HitPoints(1, 6) }));
        // The description of the box is held against another type here, and the picture asked for
        // is the one of that type.
        Assert.Contains("Modifiers/bird_house_ts.xml, its picture",
            findFaults(whole with { letter = null, goal = null }, CellModifierTypes.BIRD_HOUSE_TS));
    }

    /// <summary>
    /// Two types in order stand beside two faulty ones and must give no message. The command lacks
    /// its counterpart on the server, the composition root a call that composes it.
    /// </summary>
    [Fact]
    public void a_feature_that_nobody_starts_or_answers_is_named() => Assert.Collection(
        FeatureCheck.run([typeof(LightLampCommand), typeof(LampsCompositionRoot), typeof(InboxCompositionRoot), typeof(GetUserDataCommand)]),
        static problem => Assert.StartsWith("src/server/tools/LightLamp.cs is missing", problem),
        static problem => Assert.Contains("add compose<LampsCompositionRoot>()", problem));

    [Fact]
    public void an_event_that_is_switched_off_has_no_prizes_to_check()
    {
        using var world = new World();
        var configs = new EmbeddedConfigProvider();
        // The status is changed in the configuration that the check then reads, so the event's
        // prizes have to be passed over.
        configs.getConfig<FeatureUnlockConfig>().kittyRiseStatus = false;
        Assert.Empty(PrizeCheck.run(configs, new Calendar(Path.Combine(BuiltInContent.root, "Data"))));
    }

    [Fact]
    public void a_popup_that_nothing_can_show_is_named()
    {
        using var world = new World();
        // WarningPopup can be shown and Forgotten can't. Assert.Single makes sure that only one is
        // named and hands its message on to Contains.
        Assert.Contains("Forgotten",
            Assert.Single(new PopupCheck(new AssetCheck()).findUnreachable([typeof(WarningPopup), typeof(Forgotten)])));
    }

    [Fact]
    public void a_popup_without_an_animator_is_named()
    {
        using var assets = new AssetFolderFixture();
        assets.write("Good", "<object name='Good'><WarningPopup/><Animator/></object>");
        // The line break puts the popup on the second line, which is the line that the message has
        // to name.
        assets.write("Still", "<object name='Still'>\n<WarningPopup/></object>");
        var check = new AssetCheck();
        // Creating it is enough: the constructor adds the rule for popups to the asset check, so
        // it has to come before run.
        _ = new PopupCheck(check);
        Assert.Contains("assets/Still.xml:2: Still: a popup needs an Animator to appear and to hide",
            check.run(assets.world, assets.files));
        Assert.DoesNotContain(check.run(assets.world, assets.files), static problem => problem.Contains("Good"));
    }

    [Fact]
    public void what_a_screen_binds_to_and_no_context_offers_is_named()
    {
        using var assets = new AssetFolderFixture();
        // Right names in each way of binding: relative to the root, from the top with a leading
        // dot, within an expression and as a button. None may be reported, nor the trigger
        // AnyWord.
        assets.write("Good", """
            <object><BindRoot path="wallet"/>
              <BindText2Optimized key="coinsMeter.text"/><BindText2 template="{{.wallet.livesMeter.livesText}} of 5"/><BindButtonClick2 commandName=".inbox.activateGiftsTab"/>
              <BindVisibleExpression key="unlimited &amp; (!interactable)"/><BindActionToAnimator action="show" triggerToCall="AnyWord"/><HudPlace button="messagesBtn"/>
            </object>
            """);
        assets.write("Bad", """
            <object><BindRoot path="walet"/>
              <BindText2Optimized key="coinsMetre.text"/>
              <BindText2 template="{{livesText}} of {{.wallet.maxLivesTxt}}"/>
              <object><BindButtonClick2 commandName="activateGiftTab"/></object>
              <BindVisibleExpression key="unlimited &amp; (!interactible)"/>
              <HudPlace button="messageBtn"/>
            </object>
            """);
        string[] unknown = ["walet", "coinsMetre", "maxLivesTxt", "activateGiftTab", "interactible", "messageBtn"];
        var problems = BindingCheck.run(assets.files, typeof(BasePopup).Assembly).ToList();
        Assert.Equal(unknown.Length, problems.Count);
        Assert.All(unknown, (name, index) => Assert.StartsWith($"assets/Bad.xml:{index + 1}: no context offers {name}, ", problems[index]));
        Assert.Contains("did you mean messagesBtn", problems[^1]);
    }

    /// <summary>
    /// Puts the messages into one text, so that Contains finds a fault wherever it stands; without
    /// faults the text is empty, as Assert.Empty wants it. The type decides what the description is
    /// held against, by default the wooden box.
    /// </summary>
    private static string findFaults(ElementDescription element, CellModifierTypes type = CellModifierTypes.WOOD_BOX) =>
        string.Join('\n', ElementsCheck.findFaults(type, element));

    /// <summary>
    /// Nothing shows this popup. It and the two types below serve the checks only as types and are
    /// never created here.
    /// </summary>
    private sealed class Forgotten : ClosablePopup;

    /// <summary>
    /// The check derives from this type the place where the answer should be,
    /// src/server/tools/LightLamp.cs. Such a file would leave the test without its first fault.
    /// </summary>
    private sealed class LightLampCommand(string deviceId) : SerializableServerCommand<BaseResponse>("lightLamp", deviceId);

    private sealed class LampsCompositionRoot : ICompositionRoot
    {
        /// <summary>
        /// Empty, because the check is about whether anybody composes this root and not about what
        /// it registers.
        /// </summary>
        public void compose(IServiceLocator serviceLocator) { }
    }
}
