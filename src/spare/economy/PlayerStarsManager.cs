namespace Velmora.Spare.Economy;

/// <inheritdoc cref="IPlayerStarsManager"/>
public sealed class PlayerStarsManager : IPlayerStarsManager
{
    private int _stars;

    public Action<int>? starsChanges { get; set; }

    public int stars
    {
        get => _stars;
        set
        {
            _stars = value;
            starsChanges?.Invoke(value);
        }
    }

    public void AddStars(int addValue) => stars += addValue;

    public void UseStars(int useValue) => stars -= useValue;
}
