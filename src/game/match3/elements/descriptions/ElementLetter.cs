namespace Velmora.Game.Match3.Elements.Descriptions;

/// <summary>How level drawings write an element.</summary>
/// <param name="symbol">Its letter, which nothing else has.</param>
/// <param name="details">An example of what can follow the letter: colour, hit points, brackets.</param>
/// <param name="meaning">What that example stands for, in the words of a designer.</param>
/// <param name="isColored">Whether a colour must follow the letter.</param>
public sealed record ElementLetter(char symbol, string details, string meaning, bool isColored = false);
