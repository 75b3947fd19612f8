namespace Velmora.Game.Core.Tasks;

public static class StringExtensions
{
    public static string capitalizeFirstLetter(this string str) => str.Length == 0 ? str : char.ToUpper(str[0]) + str[1..];
}
