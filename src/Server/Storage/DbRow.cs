using Microsoft.Data.Sqlite;

namespace Brelta.Server;

public readonly struct DbRow(SqliteDataReader reader)
{
    public string Text(int column) => reader.GetString(column);

    public int Int(int column) => reader.GetInt32(column);

    public long Long(int column) => reader.GetInt64(column);

    /// <summary>A text, number, flag or enumeration as it is, anything else from JSON. NULL gives the type's default.</summary>
    public T Get<T>(int column)
    {
        if (reader.IsDBNull(column))
            return default!;
        var type = Nullable.GetUnderlyingType(typeof(T)) ?? typeof(T);
        return type.IsPrimitive || type.IsEnum || type == typeof(string) ? reader.GetFieldValue<T>(column) : ServerJson.Read<T>(Text(column));
    }
}
