namespace Brelta.Server;

// Every request, frame and timer is one transaction: all of it is kept and told, or nothing.
public sealed partial class GameServer
{
    const int MaxUnknown = 100;

    readonly HashSet<string> unknown = [];
    readonly List<Action> afterCommit = [];
    readonly List<Action> onRollback = [];

    public bool IsInTransaction { get; private set; }

    /// <summary>Does work as one transaction, or as a part of the one that is running. A failure goes on to the caller.</summary>
    public T Do<T>(Func<T> work)
    {
        if (IsInTransaction)
            return work();
        IsInTransaction = true;
        var due = onRollback;
        try
        {
            var result = work();
            Accounts.Save();
            Db.Commit();
            due = afterCommit;
            return result;
        }
        catch
        {
            Db.Rollback();
            onRollback.Reverse();
            throw;
        }
        finally
        {
            End([.. due]);
        }
    }

    public void Do(Action work) => Do(() =>
    {
        work();
        return true;
    });

    void End(Action[] due)
    {
        IsInTransaction = false;
        Accounts.Forget();
        afterCommit.Clear();
        onRollback.Clear();
        foreach (var action in due)
            action();
    }

    /// <summary>Does something when the transaction is committed, and never when it fails: what can't be taken back, such as a message.</summary>
    public void AfterCommit(Action action)
    {
        if (IsInTransaction)
            afterCommit.Add(action);
        else
            action();
    }

    /// <summary>Takes back a change in memory, of which the database knows nothing, when the transaction fails.</summary>
    public void OnRollback(Action undo)
    {
        if (IsInTransaction)
            onRollback.Add(undo);
    }

    /// <summary>Does work whose failure takes back nothing but that work, and goes to the report instead of the caller.</summary>
    void Guard(string what, Action work)
    {
        try
        {
            if (IsInTransaction)
                DoApart(work);
            else
                Do(work);
        }
        catch (Exception error)
        {
            Report(what, error);
        }
    }

    void DoApart(Action work)
    {
        var told = afterCommit.Count;
        var changed = onRollback.Count;
        Accounts.Save();
        try
        {
            Db.AllOrNothing(work);
        }
        catch
        {
            Accounts.ReadAgain();
            afterCommit.RemoveRange(told, afterCommit.Count - told);
            var undo = onRollback[changed..];
            onRollback.RemoveRange(changed, undo.Count);
            foreach (var action in Enumerable.Reverse(undo))
                action();
            throw;
        }
    }

    void Report(string what, Exception error) => Settings.Report($"{what} failed: {error}");

    /// <summary>Reports what nobody answers, each once and not without end: anybody can make up names.</summary>
    void ReportUnknown(string what)
    {
        what = string.Concat(what.Take(100).Where(sign => !char.IsControl(sign)));
        if (unknown.Count < MaxUnknown && unknown.Add(what))
            Settings.Report($"Nobody answers {what}.");
    }
}
