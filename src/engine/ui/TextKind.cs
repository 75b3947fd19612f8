namespace Velmora.Engine;

/// <summary>What may be written into a <see cref="TextField"/>.</summary>
public enum TextKind { Any, Digits, LettersAndDigits }
