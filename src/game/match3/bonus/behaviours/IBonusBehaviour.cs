namespace Velmora.Game.Match3.Bonus.Behaviours;

/// <summary>A bonus from the step in which it is noticed until its last blow.</summary>
public interface IBonusBehaviour
{
    bool isRunning { get; set; }

    /// <summary>Holds the cells that the bonus is going to strike. Called once, some steps before it goes off.</summary>
    void prepareToRun();

    /// <summary>Sets the bonus off; calls back once, when it is over.</summary>
    void run(Action onComplete);

    /// <summary>Gives up a prepared bonus whose piece is gone before it went off.</summary>
    void cancel();
}
