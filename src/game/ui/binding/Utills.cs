namespace Velmora.Game.Ui.Binding;

/// <summary>Takes binding paths and conditions apart.</summary>
public static class Utills
{
    /// <summary>The part before the last dot; empty when there is none.</summary>
    public static string getContextPath(string path) => path.LastIndexOf('.') is >= 0 and var dot ? path[..dot] : "";

    /// <summary>The part after the last dot; all of it when there is none.</summary>
    public static string getValueName(string path) => path[(path.LastIndexOf('.') + 1)..];

    /// <summary>
    /// Works out conditions over named flags, such as "(a | b) &amp; (!c)". "|" binds tighter than
    /// "&amp;", and a leading "!" turns round all that follows in its brackets.
    /// </summary>
    public static class BooleanExpressionEvaluator
    {
        /// <summary>The truth value of an expression; each name is looked up once for each place where it stands.</summary>
        public static bool evaluateExpression(Func<string, bool> lookUp, string expression)
        {
            var flags = new Stack<bool>();
            foreach (var token in GetExp(splitExpressionIntoTokens(expression)))
            {
                if (!IsDelim(token))
                    flags.Push(lookUp(token));
                else if (token == "!")
                    flags.Push(!pop(flags, expression));
                else
                {
                    bool right = pop(flags, expression), left = pop(flags, expression);
                    flags.Push(token == "&" ? left && right : left || right);
                }
            }
            return pop(flags, expression);
        }

        /// <summary>The names in the order in which they stand, repeats included.</summary>
        public static List<string> getVariables(string expression) =>
            splitExpressionIntoTokens(expression).FindAll(static token => token is not ("!" or "&" or "|" or "(" or ")"));

        /// <summary>Names, operators and brackets. Spaces are skipped and do not end a name.</summary>
        public static List<string> splitExpressionIntoTokens(string expression)
        {
            var tokens = new List<string>();
            var name = "";
            foreach (var letter in expression)
            {
                if (char.IsLetterOrDigit(letter) || letter == '.')
                {
                    name += letter;
                    continue;
                }
                if (letter == ' ')
                    continue;
                if (name.Length > 0)
                    tokens.Add(name);
                name = "";
                tokens.Add(letter.ToString());
            }
            if (name.Length > 0)
                tokens.Add(name);
            return tokens;
        }

        /// <summary>The tokens with each operator behind what it works on.</summary>
        public static List<string> GetExp(List<string> tokens)
        {
            var output = new List<string>();
            var waiting = new Stack<string>();
            foreach (var token in tokens)
            {
                if (char.IsLetterOrDigit(token[0]))
                    output.Add(token);
                else if (IsDelim(token))
                {
                    if (waiting.Count > 0 && GetPriority(waiting.Peek()) >= GetPriority(token))
                        output.Add(waiting.Pop());
                    waiting.Push(token);
                }
                else if (token == "(")
                    waiting.Push(token);
                else if (token == ")")
                {
                    while (pop(waiting, string.Join(" ", tokens)) is var top && top != "(")
                        output.Add(top);
                }
            }
            while (waiting.Count > 0)
                output.Add(waiting.Pop());
            return output;
        }

        /// <summary>Whether the token is an operator.</summary>
        public static bool IsDelim(string token) => token is "!" or "&" or "|";

        /// <summary>How tightly a token binds.</summary>
        public static int GetPriority(string token) => token switch
        {
            "(" => 0,
            ")" => 1,
            "!" => 2,
            "&" => 3,
            "|" => 4,
            _ => 6,
        };

        private static T pop<T>(Stack<T> stack, string expression) =>
            stack.TryPop(out var top)
                ? top
                : throw new InvalidOperationException($"The condition \"{expression}\" lacks a name or a bracket");
    }
}
