namespace Velmora.Game.Match3.Elements.Descriptions;

/// <summary>Where the picture of an element stands. Its template is named like its type, in assets/Prefabs/GameScene/Modifiers.</summary>
public enum ElementPicture
{
    /// <summary>It only tells the rules something.</summary>
    None,

    /// <summary>Under the floors.</summary>
    Statue,

    /// <summary>Under the pieces.</summary>
    Floor,

    /// <summary>Over the floors.</summary>
    Standing,
}
