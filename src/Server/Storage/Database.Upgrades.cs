/*
 * Opens the database and brings its tables up to date. ReadVersions checks the file and gives the
 * number of steps that each schema has been through; Upgrade then runs the missing ones and
 * records the new counts in a single transaction. SQLite errors on the way come out as
 * StorageException. Dump writes the contents out as text for comparison.
 */
using Microsoft.Data.Sqlite;

namespace Brelta.Server;

public sealed partial class Database
{
    /// <summary>Opens the file and takes it through all steps that it lacks, or through none of them.</summary>
    /// <exception cref="StorageException">It is damaged, no file of ours, or newer than this program.</exception>
    public void Upgrade(IReadOnlyList<Schema> schemas)
    {
        try
        {
            connection.Open();
            var versions = ReadVersions();
            // A schema that the program doesn't know counts as having 0 steps. A file at step 3 of
            // a schema with 2 steps is refused, before anything is written.
            if (versions.Keys.FirstOrDefault(name => versions[name] > (schemas.SingleOrDefault(schema => schema.Name == name)?.Steps.Length ?? 0)) is { } newer)
                throw new StorageException($"{connection.DataSource} was written by a newer version of the game ({newer}).");
            // Reading the versions began a transaction, and SQLite can't switch to WAL inside one.
            Commit();
            Execute("PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL");
            // Run also begins the transaction that covers all steps below. Execute begins none, so
            // this must come first.
            Run($"CREATE TABLE IF NOT EXISTS versions (name TEXT PRIMARY KEY, steps INTEGER NOT NULL)");
            foreach (var (name, steps) in schemas.Where(schema => versions.GetValueOrDefault(schema.Name) < schema.Steps.Length))
            {
                // With 1 of 3 steps recorded, the second and third run, in order.
                foreach (var step in steps.Skip(versions.GetValueOrDefault(name)))
                    Execute(step);
                Run($"INSERT OR REPLACE INTO versions VALUES ({name}, {steps.Length})");
            }

            Commit();
        }
        catch (SqliteException error)
        {
            throw new StorageException($"{connection.DataSource} can't be used: {error.Message}", error);
        }
        finally
        {
            // Does nothing after the last Commit; after a failure it undoes the steps and their
            // counts together.
            Rollback();
        }
    }

    Dictionary<string, int> ReadVersions()
    {
        if (One<string>($"PRAGMA quick_check(1)") is not "ok" and var fault)
            throw new StorageException($"{connection.DataSource} is damaged: {fault}");
        // A new, empty file has no versions. One with other tables but no versions table makes the
        // query fail, which Upgrade reports as unusable.
        return Any($"SELECT 1 FROM sqlite_schema") ? List($"SELECT name, steps FROM versions", row => (row.Text(0), row.Int(1))).ToDictionary() : [];
    }

    /// <summary>Every row of every table, to see whether anything has changed.</summary>
    public string Dump() => string.Join('\n', List<string>($"SELECT name FROM sqlite_schema WHERE type = 'table' ORDER BY name").SelectMany(RowsOf));

    IEnumerable<string> RowsOf(string table)
    {
        // A table name can't be a parameter, so it is quoted into the text.
        using var command = new SqliteCommand($"SELECT * FROM \"{table}\"", connection);
        using var reader = command.ExecuteReader();
        while (reader.Read())
            yield return $"{table}: {string.Join(" | ", Enumerable.Range(0, reader.FieldCount).Select(reader.GetValue))}";
    }

    /// <summary>
    /// Takes plain text that may hold several statements, and neither caches the command nor begins
    /// a transaction.
    /// </summary>
    void Execute(string statements)
    {
        using var command = new SqliteCommand(statements, connection);
        command.ExecuteNonQuery();
    }
}
