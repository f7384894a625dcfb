using System.Diagnostics.CodeAnalysis;

namespace Tindervale.Gameplay.Meta.Offers.Registration;

/// <summary>
/// Conditions as the table states them: filters joined by "!", "&amp;", "|" and brackets, which bind in this order. All
/// filters are asked every time, so that a wrong name shows up whatever the others say.
/// </summary>
public static class OfferFilterExpression
{
    /// <summary>Checks the syntax only; any filter name is accepted.</summary>
    public static bool TryValidateSyntax(string? expression, [NotNullWhen(false)] out string? error)
    {
        error = null;
        if (!string.IsNullOrWhiteSpace(expression)) new Parser(expression, static _ => true).Run(out error);
        return error is null;
    }

    /// <summary>Evaluates the expression; a blank one is true. Returns false with an error if it is invalid.</summary>
    public static bool TryEvaluate(
        string? expression, OfferFilterRegistry? registry, OfferFilterRequest request, out bool result, [NotNullWhen(false)] out string? error)
    {
        result = true;
        error = null;
        if (string.IsNullOrWhiteSpace(expression)) return true;
        result = false;
        if (registry is null)
        {
            error = "Offer filter registry is null.";
            return false;
        }

        string? filterError = null;
        var answer = new Parser(
            expression,
            token => filterError is null && registry.TryEvaluate(token, request, out var value, out filterError) && value).Run(out error);
        error ??= filterError;
        result = error is null && answer;
        return error is null;
    }

    private sealed class Parser(string text, Func<string, bool> evaluate)
    {
        private const string Signs = "!&()|";

        private int _position;
        private string? _error;

        public bool Run(out string? error)
        {
            var result = ParseOr();
            SkipBlanks();
            if (_position < text.Length) Fail($"Unexpected token at position {_position}.");
            error = _error;
            return result;
        }

        private bool ParseOr()
        {
            var result = ParseAnd();
            while (Take('|')) result |= ParseAnd();
            return result;
        }

        private bool ParseAnd()
        {
            var result = ParseUnary();
            while (Take('&')) result &= ParseUnary();
            return result;
        }

        private bool ParseUnary()
        {
            var isNegated = false;
            while (Take('!')) isNegated = !isNegated;
            return ParseOperand() != isNegated;
        }

        private bool ParseOperand()
        {
            if (Take('('))
            {
                var result = ParseOr();
                if (!Take(')')) Fail($"Missing ')' at position {_position}.");
                return result;
            }

            var start = _position;
            while (_position < text.Length && !char.IsWhiteSpace(text[_position]) && !Signs.Contains(text[_position])) _position++;
            var token = text[start.._position];
            if (token.Length == 0) return Fail($"Expected filter name at position {start}.");
            if (token[0] == '_' || token[^1] == '_') return Fail($"Filter token cannot start or end with '_': '{token}'.");
            return evaluate(token);
        }

        private bool Take(char sign)
        {
            SkipBlanks();
            if (_position >= text.Length || text[_position] != sign) return false;
            _position++;
            return true;
        }

        private void SkipBlanks()
        {
            while (_position < text.Length && char.IsWhiteSpace(text[_position])) _position++;
        }

        /// <summary>Keeps the first error and skips the rest of the text.</summary>
        private bool Fail(string error)
        {
            _error ??= error;
            _position = text.Length;
            return false;
        }
    }
}
