/*
 * Carries a finished HTTP response as a loop step, with JSON encoded to UTF-8.
 */
using System.Text;

namespace Brelta.Server;

public sealed record WebAnswer(int Status, string ContentType, byte[] Body) : WebStep
{
    public static WebAnswer OfJson(object value, int status = 200) => new(status, "application/json", Encoding.UTF8.GetBytes(ServerJson.Write(value)));
}
