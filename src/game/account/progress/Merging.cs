namespace Velmora.Game.Account.Progress;

/// <summary>What becomes of a part of the progress that has changed on two devices.</summary>
internal enum Merging
{
    /// <summary>What has come and gone on both sides counts.</summary>
    Amounts,

    /// <summary>Each piece goes by itself: entries come and go, and of two numbers the greater one stays.</summary>
    Pieces,

    /// <summary>It goes with whoever has won levels.</summary>
    WithLevel,

    /// <summary>It stays as the other has left it.</summary>
    Whole,

    /// <summary>It stays as it is here, since it tells of this device.</summary>
    Own,
}
