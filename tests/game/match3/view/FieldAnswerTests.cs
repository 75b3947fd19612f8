using Velmora.Engine;
using Velmora.Game.App.Session;
using Velmora.Game.Core.Sound;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;
using Velmora.Spare.Core;
using Velmora.Tests.Game.Match3.Engine;
using Xunit;
using static Velmora.Game.Match3.Model.CellModifierTypes;

namespace Velmora.Tests.Game.Match3.View;

/// <summary>What the ear and the finger get from the field.</summary>
public class FieldAnswerTests
{
    private readonly ShownField _field = new();

    [Fact]
    public void anIngredientIsHeardWhenItLeaves()
    {
        _field.description.LT = [LevelSketch.collect(Target.CollectTypes.INGREDIENT_1, 5)];
        _field.put((0, 6), EntityTypes.INGREDIENT, 1);
        listen(async (driver, heard) =>
        {
            _field.fire((0, 7), BonusTypes.ROCKET_H);
            await _field.rest(driver);
            Assert.Single(heard(), "INGREDIENT_DESTROY");
        });
    }

    [Fact]
    public void aPlankCracksAtEachHitAndThoseOfItsGroupBurstAfterIt()
    {
        for (var x = 0; x < 3; x++)
            _field.lay((x, 0), WOODEN_PLANK, 2).group = 1;
        listen(async (driver, heard) =>
        {
            _field.cell((1, 0)).damageModifier(WOODEN_PLANK);
            _field.cell((1, 0)).tryToDamageByHammer(HammerDamageType.WOODEN_PLANK);
            await driver.seconds(0.45f);
            Assert.Equal(["WOODEN_PLANK_DESTROY", "WOODEN_PLANK_DESTROY", "BOMB_ACTION", "BOMB_ACTION"], heard().Take(4));
        });
    }

    [Theory]
    [InlineData(NONE, EntityModifierTypes.NONE, false, "GEM_SELECT")]
    [InlineData(NONE, EntityModifierTypes.NONE, true, "BOMB_SELECT")]
    [InlineData(NONE, EntityModifierTypes.ICE, true, "ICE_SELECT")]
    [InlineData(PARQUET, EntityModifierTypes.ICE, false, "GEM_SELECT")]
    [InlineData(WOODEN_PLANK, EntityModifierTypes.NONE, false, "WOODEN_PLANK_SELECT")]
    public void theTopmostPartOfACellAnswersATouch(CellModifierTypes element, EntityModifierTypes cover, bool isBomb, string sound)
    {
        if (element != NONE)
            _field.lay((3, 7), element);
        if (element != WOODEN_PLANK)
            _field.put((3, 7), isBomb ? EntityTypes.BONUS : EntityTypes.GEM, isBomb ? (int)BonusTypes.BOMB : 1, cover);
        listen(async (driver, heard) =>
        {
            await driver.tap("Cell_3_7");
            Assert.Equal([sound], heard());
        });
    }

    [Fact]
    public void aTappedPieceGivesWayAndComesBackHoweverOftenItIsTapped() => _field.play(async driver =>
    {
        var piece = _field.piece((3, 3)).transform;
        await driver.tap("Cell_3_3");
        var smallest = 1f;
        for (var frame = 0; frame < 20; frame++, await driver.frames())
            smallest = Math.Min(smallest, Math.Max(piece.localScale.X, piece.localScale.Y));
        Assert.Equal(0.8f, smallest, 0.01f);
        for (var tap = 0; tap < 4; tap++)
            await driver.tap("Cell_3_3");
        await driver.seconds(0.3f);
        Assert.Equal((1, 1), (piece.localScale.X, piece.localScale.Y));
    });

    /// <summary>A manager without any sounds names in the log each one that is asked of it.</summary>
    private void listen(Func<GameDriver, Func<IEnumerable<string>>, Task> story) => _field.play(driver =>
    {
        GameSession.enableUnitTests();
        GameSession.getServiceLocator().registerService<ISoundSettings>(new SoundSettings());
        new SceneObject("Sounds").add<SoundManager>();
        return story(driver,
            () => driver.log.Where(static line => line.StartsWith("Can't find ")).Select(static line => line.Split(' ')[2]));
    });
}
