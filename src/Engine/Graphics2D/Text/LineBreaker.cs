namespace Hexbond.Engine.Graphics2D.Text;

/// <summary>Finds where lines end: at line feeds, after blanks and hyphens, and between Chinese characters.</summary>
internal static class LineBreaker
{
    private const string NeverFirst = "，。、！？；：）》」』】”’…—·%,.!?;:)]}";
    private const string NeverLast = "（《「『【“‘([{$";

    /// <summary>
    /// The end of the line that begins at <paramref name="start"/>, without the blanks it breaks at, and the start of
    /// the next line; beyond the text when there is none.
    /// </summary>
    public static int FindEnd(string text, int start, ReadOnlySpan<float> carets, float maxWidth, out int next)
    {
        var lastBreak = -1;
        for (var i = start; i < text.Length; i++)
        {
            if (text[i] == '\n')
            {
                next = i + 1;
                return i;
            }

            if (i > start && MayBreakBefore(text, i))
                lastBreak = i;
            // Every line takes at least one character, which may be a surrogate pair.
            var isFirst = i == start || i == start + 1 && char.IsLowSurrogate(text[i]);
            // A little slack, so that a text still fits into the width that it was measured to need.
            if (carets[i + 1] - carets[start] <= maxWidth + 0.01f || text[i] == ' ' || isFirst)
                continue;
            next = lastBreak > start ? lastBreak : char.IsLowSurrogate(text[i]) ? i - 1 : i;
            var end = next;
            while (end > start + 1 && text[end - 1] == ' ')
                end--;
            return end;
        }

        next = text.Length + 1;
        return text.Length;
    }

    private static bool MayBreakBefore(string text, int index)
    {
        var before = text[index - 1];
        var after = text[index];
        if (NeverFirst.Contains(after) || NeverLast.Contains(before) || after == ' ' || char.IsLowSurrogate(after))
            return false;
        return before is ' ' or '-' || IsWide(before) || IsWide(after);
    }

    /// <summary>CJK characters and full-width punctuation.</summary>
    private static bool IsWide(char character) => character >= '\u2E80';
}
