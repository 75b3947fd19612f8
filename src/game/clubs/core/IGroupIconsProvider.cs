namespace Velmora.Game.Clubs.Core;

/// <summary>The badges of clubs, numbered from 0.</summary>
public interface IGroupIconsProvider
{
    Sprite? getIcon(int id);

    int Length { get; }
}
