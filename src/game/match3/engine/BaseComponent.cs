using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Engine;

/// <summary>What the parts of commands share: the field that they work on.</summary>
public abstract class BaseComponent : IComponent
{
    /// <summary>The field of the level; set before anything else is called.</summary>
    protected LevelModel model { get; private set; } = null!;

    /// <summary>Read when they are needed: the win sequence changes them.</summary>
    protected AnimationParameters animationParameters { get; private set; } = null!;

    public virtual void initialize(ILevelController controller) =>
        (model, animationParameters) = (controller.levelModel, controller.animationParameters);

    public virtual void clear()
    {
    }

    public virtual void destroy()
    {
    }
}
