using Velmora.Game.Content.Localization;

namespace Velmora.Tools.Sheets;

/// <summary>A language and a size of the window in which every screen is drawn.</summary>
public sealed record Look(string word, SystemLanguage language, int width, int height)
{
    public bool isWide => width > 2 * height;

    public override string ToString() => $"{word}-{(isWide ? "wide" : "square")}";
}
