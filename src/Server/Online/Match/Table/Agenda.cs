namespace Brelta.Server;

/// <summary>What a match is going to do by itself, and when. Of two things due at once, the one noted first comes first.</summary>
public sealed class Agenda
{
    readonly List<Entry> entries = [];

    public sealed class Entry(DateTimeOffset due, Action step)
    {
        public DateTimeOffset Due => due;

        public Action Step => step;
    }

    public DateTimeOffset? NextDue => entries.FirstOrDefault()?.Due;

    public Entry Add(DateTimeOffset due, Action step)
    {
        var entry = new Entry(due, step);
        entries.Insert(entries.FindLastIndex(other => other.Due <= due) + 1, entry);
        return entry;
    }

    public void Remove(Entry? entry) => entries.RemoveAll(other => other == entry);

    public void Clear() => entries.Clear();

    public void RunUntil(DateTimeOffset now)
    {
        while (entries is [var next, ..] && next.Due <= now)
        {
            entries.RemoveAt(0);
            next.Step();
        }
    }
}
