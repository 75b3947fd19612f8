using Velmora.Engine;
using Velmora.Game.App.Session;
using Velmora.Game.Match3.Boosters;
using Velmora.Game.Ui.Level.Panels;
using Velmora.Game.Ui.Level.Tutorial.Steps;
using Xunit;

namespace Velmora.Tests.Game.Ui.Level.Panels;

public class RightPanelTests
{
    [Fact]
    public void aLessonLeavesOnlyItsOwnBoosterOpen()
    {
        using var world = new World();
        GameSession.enableUnitTests();
        var panel = new SceneObject("Panel").add<RightPanel>();
        Button[] buttons = [.. Enum.GetValues<InGameBoosterTypes>().Select(type =>
        {
            var booster = new SceneObject(type.ToString(), panel.transform);
            var button = booster.add<Button>();
            booster.add<InGameBoosterButton>().type = type;
            return button;
        })];

        panel.onTutorialStepStarted(new InGameBoosterSelectTutorialStep(null!, InGameBoosterTypes.TRAIN, null!));
        Assert.Equal([false, false, true, false], buttons.Select(static button => button.enabled));
        panel.onTutorialStepStarted(new InGameBoosterUseTutorialStep(null!, InGameBoosterTypes.TRAIN, []));
        Assert.DoesNotContain(buttons, static button => button.enabled);
        panel.onTutorialStepEnded();
        Assert.All(buttons, static button => Assert.True(button.enabled));
    }
}
