/*
 * Turns the text of a call, such as jump(3), into a reflected method and the argument to invoke it
 * with. split takes the text apart, find picks the method whose parameter can read the argument,
 * and tryFind does the same but turns a failure into null. findTaking goes by the type of a value
 * instead of by text. These lookups share allNamed, which throws for an unknown name, so
 * findTaking gives null only where the name exists but takes another type.
 */
using System.Globalization;
using System.Reflection;

namespace Velmora.Engine;

/// <summary>Finds the public methods that files may call: those with no or one plain argument.</summary>
internal static class Methods
{
    /// <summary>Splits "method(argument)"; the argument is null without one.</summary>
    internal static (string name, string? argument) split(string call)
    {
        var open = call.IndexOf('(');
        if (open < 0)
            return (call.Trim(), null);
        if (!call.TrimEnd().EndsWith(')'))
            throw new FormatException($"{call} lacks its closing bracket");
        var inside = call.Trim()[(open + 1)..^1].Trim();
        // Empty brackets count as no argument, so jump() and jump give the same pair. Quotes stay
        // on the argument, because find needs them.
        return (call[..open].Trim(), inside.Length == 0 ? null : inside);
    }

    /// <summary>The method that fits a name and an argument, with the argument as it will be passed.</summary>
    internal static (MethodInfo method, object?[] arguments) find(Type type, string name, string? argument)
    {
        var named = allNamed(type, name);
        if (argument == null)
        {
            if (named.Find(static x => x.GetParameters().Length == 0) is { } plain)
                return (plain, []);
        }
        else
        {
            // Quotes force a text: '5' fits only a string parameter, while a bare 5 fits an int, a
            // float or a string. Among several methods that can read it, the first in the order of
            // reflection wins.
            var isText = argument.Length > 1 && argument[0] is '\'' or '"' && argument[^1] == argument[0];
            foreach (var method in named)
                if (method.GetParameters() is [var parameter] && tryRead(argument, isText, parameter.ParameterType, out var value))
                    return (method, [value]);
        }
        throw new FormatException($"{type.Name}.{name} takes {string.Join(" or ", named.Select(takes).Distinct())}, not {(argument == null ? "nothing" : argument)}");
    }

    /// <summary>The method that fits, or null where the type has none.</summary>
    internal static (MethodInfo method, object?[] arguments)? tryFind(Type type, string name, string? argument)
    {
        try
        {
            return find(type, name, argument);
        }
        catch (FormatException)
        {
            return null;
        }
    }

    /// <summary>The method of that name that takes a value of a type, or null.</summary>
    internal static MethodInfo? findTaking(Type type, string name, Type value) =>
        allNamed(type, name).Find(x => x.GetParameters() is [var parameter] && parameter.ParameterType.IsAssignableFrom(value));

    private static List<MethodInfo> allNamed(Type type, string name)
    {
        var callable = type.GetMethods(BindingFlags.Instance | BindingFlags.Public).Where(static x =>
            !x.IsGenericMethod && x.DeclaringType != typeof(object)
            && (x.GetParameters().Length == 0 || x.GetParameters() is [var only] && isPlain(only.ParameterType))).ToList();
        // In callable, accessors go by names such as set_speed, so the plain name speed needs the
        // look at the properties below. That setter doesn't pass through isPlain: findTaking can
        // use one of another type, while tryRead refuses it.
        var named = callable.FindAll(x => x.Name == name);
        // Properties can be set in the same way.
        if (named.Count == 0 && type.GetProperty(name)?.SetMethod is { IsPublic: true } setter)
            named.Add(setter);
        if (named.Count == 0)
            throw new FormatException($"{type.Name} has no public method {name}{Guess.hint(name, callable.Where(static x => !x.IsSpecialName).Select(static x => x.Name))}");
        return named;
    }

    private static bool isPlain(Type type) =>
        type == typeof(int) || type == typeof(float) || type == typeof(bool) || type == typeof(string) || type.IsEnum;

    private static bool tryRead(string text, bool isQuoted, Type type, out object? value)
    {
        // Null stands for "doesn't fit", which works because no value that was read is null.
        // Enum.TryParse also takes digits, so 7 fits an enum even without a member of that value.
        value = null;
        if (type == typeof(string))
            value = isQuoted ? text[1..^1] : text;
        else if (isQuoted)
            return false;
        else if (type == typeof(bool) && bool.TryParse(text, out var flag))
            value = flag;
        else if (type == typeof(int) && int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var whole))
            value = whole;
        else if (type == typeof(float) && float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number))
            value = number;
        else if (type.IsEnum && Enum.TryParse(type, text, out var choice))
            value = choice;
        return value != null;
    }

    private static string takes(MethodInfo method) =>
        method.GetParameters() is [var parameter] ? "a " + parameter.ParameterType.Name : "nothing";
}
