namespace Engine;

/// <summary>Keeps the free stretches of a line, such as a row on a texture; neighbouring ones are joined again.</summary>
internal sealed class FreeSpans
{
    readonly List<(int Start, int Length)> spans = [];
    readonly int length;

    public FreeSpans(int length)
    {
        this.length = length;
        spans.Add((0, length));
    }

    public bool IsAllFree => spans is [var only] && only.Length == length;

    /// <summary>Takes a stretch and returns its start; -1 when none is long enough.</summary>
    public int Take(int wanted)
    {
        for (var i = 0; i < spans.Count; i++)
        {
            var (start, room) = spans[i];
            if (room < wanted) continue;
            if (room == wanted) spans.RemoveAt(i);
            else spans[i] = (start + wanted, room - wanted);
            return start;
        }
        return -1;
    }

    public void Give(int start, int count)
    {
        var at = 0;
        while (at < spans.Count && spans[at].Start < start) at++;
        if (at < spans.Count && spans[at].Start == start + count)
        {
            count += spans[at].Length;
            spans.RemoveAt(at);
        }
        if (at > 0 && spans[at - 1].Start + spans[at - 1].Length == start)
            spans[at - 1] = (spans[at - 1].Start, spans[at - 1].Length + count);
        else
            spans.Insert(at, (start, count));
    }
}
