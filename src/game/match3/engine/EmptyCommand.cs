namespace Velmora.Game.Match3.Engine;

/// <summary>Has nothing to do and is done at once.</summary>
public sealed class EmptyCommand : BaseCommand
{
    protected override void executeExt(object? data, Success success) => success(null);
}
