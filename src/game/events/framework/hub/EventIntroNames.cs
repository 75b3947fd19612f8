using Velmora.Game.Account.Progress;

namespace Velmora.Game.Events.Framework.Hub;

/// <summary>How the bound values call an event's two-step introduction, and where the save keeps its step.</summary>
/// <param name="preface">The value that says whether it is at its preface.</param>
/// <param name="press">The command that moves it on.</param>
/// <param name="getRecord">The event's part of the save.</param>
/// <param name="hasPreface">Whether the first value is ever true.</param>
public sealed record EventIntroNames(string preface, string press, Func<PlayerData, IEventIntro> getRecord, bool hasPreface = true);
