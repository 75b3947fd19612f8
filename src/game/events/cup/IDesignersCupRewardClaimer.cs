namespace Velmora.Game.Events.Cup;

/// <summary>Ends the cup for the player.</summary>
public interface IDesignersCupRewardClaimer
{
    /// <returns>The reward that has been paid, or 0.</returns>
    Task<int> claim();

    /// <summary>Lets a tester be paid for the same cup again.</summary>
    void forgetPayments();
}
