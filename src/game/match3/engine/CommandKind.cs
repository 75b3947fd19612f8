namespace Velmora.Game.Match3.Engine;

/// <summary>A kind of field command together with what it takes and what it answers.</summary>
public readonly record struct CommandKind<TData, TResult>(CommandTypes type);
