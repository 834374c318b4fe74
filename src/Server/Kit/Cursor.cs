using System.Buffers.Text;
using System.Text;
using System.Text.Json;

namespace Brelta.Server;

/// <summary>A place in a long list, in a form that tells the client nothing.</summary>
public static class Cursor
{
    public static string Write(object place) => Base64Url.EncodeToString(Encoding.UTF8.GetBytes(ServerJson.Write(new[] { place })));

    /// <summary>The type's default for what is no such cursor.</summary>
    public static T? Read<T>(string cursor)
    {
        try
        {
            return ServerJson.Read<T[]?>(Encoding.UTF8.GetString(Base64Url.DecodeFromChars(cursor))) is [var place] ? place : default;
        }
        catch (Exception error) when (error is FormatException or JsonException)
        {
            return default;
        }
    }
}
