namespace Velmora.Game.Core.Ui;

/// <summary>A list of texts to choose from.</summary>
public sealed class StringsProviderSO : DataAsset
{
    [Field] private List<string> _strings = [];

    public IReadOnlyList<string> strings => _strings;
}
