namespace Velmora.Game.Match3.Engine;

/// <summary>Finds out whether the field is at rest, and whether pieces are missing.</summary>
public sealed class PCheckGamefieldStableAndFilledCommand : FieldCommand<Nothing, Nothing>
{
    public override void initialize(ILevelController controller)
    {
        name = "PCheckGamefieldStable";
        base.initialize(controller);
    }

    protected override void executeExt(Nothing data, Success success)
    {
        var model = controller.levelModel;
        var isReady = model.fieldAnalyst.checkGameFieldIsReadyToFill(model);
        model.fieldAnalyst.setGameFieldReadyToFill(isReady);
        // A first swap that was turned down lets nothing fall into the cells that the level leaves empty at its start.
        if (isReady)
            model.fieldAnalyst.checkGameFieldOnFilled(model, controller.didPlayerMakeFirstMove
                && (controller.levelHistory.currentMoveIndex >= 0 || !controller.commandFlowController.isWaitingUserInput()));
        success(default);
    }
}
