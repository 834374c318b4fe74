using Microsoft.Data.Sqlite;

namespace Brelta.Server;

/// <summary>
/// The server's SQLite file. The holes of an interpolated statement become parameters, never a part of its text:
/// <c>Db.Run($"DELETE FROM notices WHERE id = {id}")</c>. A value that is no text, number or flag is stored as JSON.
/// </summary>
public sealed partial class Database : IDisposable
{
    readonly SqliteConnection connection;
    readonly Dictionary<string, SqliteCommand> statements = [];
    bool hasBegun;

    /// <param name="file">Null keeps everything in memory.</param>
    public Database(string? file = null) =>
        connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file ?? ":memory:", Pooling = false }.ToString());

    /// <summary>Gives the number of rows that it changed.</summary>
    public int Run(FormattableString statement) => Prepare(statement).ExecuteNonQuery();

    public List<T> List<T>(FormattableString query, Func<DbRow, T> read)
    {
        using var reader = Prepare(query).ExecuteReader();
        List<T> rows = [];
        while (reader.Read())
            rows.Add(read(new DbRow(reader)));
        return rows;
    }

    /// <summary>The first column of every row.</summary>
    public List<T> List<T>(FormattableString query) => List(query, row => row.Get<T>(0));

    /// <summary>The first column of the first row, or the type's default.</summary>
    public T? One<T>(FormattableString query) => List<T>(query).FirstOrDefault();

    public bool Any(FormattableString query) => List(query, _ => true).Count > 0;

    /// <summary>A transaction begins with its first statement, so that one without any costs nothing.</summary>
    SqliteCommand Prepare(FormattableString statement)
    {
        if (!hasBegun)
            CommandOf($"BEGIN").ExecuteNonQuery();
        hasBegun = true;
        return CommandOf(statement);
    }

    SqliteCommand CommandOf(FormattableString statement)
    {
        if (!statements.TryGetValue(statement.Format, out var command))
        {
            var names = Enumerable.Range(0, statement.ArgumentCount).Select(index => $"@p{index}").ToArray();
            command = statements[statement.Format] = new SqliteCommand(string.Format(statement.Format, names), connection);
            command.Parameters.AddRange(names.Select(name => new SqliteParameter { ParameterName = name }));
        }

        for (var index = 0; index < statement.ArgumentCount; index++)
        {
            command.Parameters[index].Value = statement.GetArgument(index) switch
            {
                null => DBNull.Value,
                IConvertible plain => plain,
                var record => ServerJson.Write(record),
            };
        }

        return command;
    }

    /// <summary>A part of the transaction that can fail without the rest.</summary>
    internal void AllOrNothing(Action work)
    {
        Run($"SAVEPOINT part");
        try
        {
            work();
        }
        catch
        {
            Run($"ROLLBACK TO part");
            throw;
        }
        finally
        {
            Run($"RELEASE part");
        }
    }

    internal void Commit()
    {
        if (hasBegun)
            CommandOf($"COMMIT").ExecuteNonQuery();
        hasBegun = false;
    }

    internal void Rollback()
    {
        // After some errors, such as a full disk, SQLite has rolled back by itself.
        if (hasBegun && SQLitePCL.raw.sqlite3_get_autocommit(connection.Handle) == 0)
            CommandOf($"ROLLBACK").ExecuteNonQuery();
        hasBegun = false;
    }

    public void Dispose()
    {
        foreach (var command in statements.Values)
            command.Dispose();
        connection.Dispose();
    }
}
