using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Events.Birdie.Screens;

/// <summary>Shows as many of its marks as a number says, such as the eggs of the wins in a row.</summary>
public sealed class BindStreakMarks : BindValue<int>
{
    [Field] private List<SceneObject> _marks = [];

    protected override void show(int value)
    {
        for (var i = 0; i < _marks.Count; i++)
            _marks[i].setActive(i < value);
    }
}
