using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Matching.Hints;
using Velmora.Game.Match3.Model;

namespace Velmora.Tests.Game.Match3;

/// <summary>A level that is nothing but a field, for the parts that only need one.</summary>
public sealed class FieldOnlyLevel : ILevelController
{
    public FieldOnlyLevel(LevelModel levelModel)
    {
        this.levelModel = levelModel;
        commandRunner = new CommandRunner(this);
    }

    public LevelModel levelModel { get; }

    public CommandRunner commandRunner { get; }

    public IHintManager hintManager { get; } = new HintManager();

    public bool didPlayerMakeFirstMove => true;

    /// <summary>A part of a command's logic, ready to use.</summary>
    public T create<T>() where T : IComponent, new()
    {
        var component = new T();
        component.initialize(this);
        return component;
    }

    /// <summary>A command, ready to run.</summary>
    public T command<T>() where T : ICommand, new()
    {
        var command = new T();
        command.initialize(this);
        return command;
    }
}
