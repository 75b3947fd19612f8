using Velmora.Game.Content;
using Velmora.Game.Core.Json;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View.Messages;

namespace Velmora.Game.Match3.View;

/// <summary>Plays one of the game's levels in a scene of its own, without a game around it: to see and try the field.</summary>
public sealed class TestLevel : Component
{
    [Field] private LevelView _view = null!;
    [Field] private ComboMessage _combo = null!;

    /// <summary>The number of the level.</summary>
    [Field] private int _level = 1;

    protected override void onFirstFrame()
    {
        var text = BuiltInContent.readText("Data/Levels/" + _level) ?? throw new InvalidOperationException($"There is no level {_level}.");
        var description = JsonMapper.read<LevelContainerVO>(text).data!;
        var controller = new LevelController(new LoneLevel(description, _level), World.current.rules);
        sceneObject.add<LevelRunner>().levelController = controller;
        _view.initializeView(controller);
        controller.showComboMessage += matches => _combo.show(matches, _view.getGameFieldXCenter());
        controller.startLevel();
    }
}
