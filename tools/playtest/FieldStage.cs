using Velmora.Engine;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.View;

namespace Velmora.Tools.Playtest;

/// <summary>Puts a level on the screen of a running game, with nothing around it.</summary>
public static class FieldStage
{
    /// <summary>The field, ready for its level to be started.</summary>
    public static LevelView show(LevelController level)
    {
        new SceneObject("Main Camera").add<Camera>();
        Resources.load<SceneObject>("Prefabs/GameScene/FieldMessages")!.copy();
        var view = Resources.load<SceneObject>("Prefabs/GameScene/LevelView")!.copy().get<LevelView>()!;
        view.sceneObject.add<LevelRunner>().levelController = level;
        view.initializeView(level);
        return view;
    }
}
