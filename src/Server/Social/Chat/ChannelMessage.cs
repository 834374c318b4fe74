using System.Globalization;

namespace Brelta.Server;

/// <summary>One stored message.</summary>
/// <param name="Number">Grows with every message of the server.</param>
/// <param name="IsServers">The server wrote it, so no player can change it, whoever it names as its sender.</param>
public sealed record ChannelMessage(
    long Number, string Id, ChatChannel Channel, int Code, string SenderId, string Username, string Content, DateTimeOffset Created, DateTimeOffset Updated, bool IsServers)
{
    public const int Chat = 0, Update = 1, Removal = 2, Joined = 3, Added = 4, Left = 5, Kicked = 6, Promoted = 7, Demoted = 9;

    public ChatContent Read() => ChatContent.Parse(Content);

    internal JsonObject Form(int code)
    {
        var form = Ack(code);
        form["sender_id"] = SenderId;
        form["content"] = Content;
        return form;
    }

    internal JsonObject Ack(int code) => Channel.Mark(new
    {
        channel_id = Channel.Id,
        message_id = Id,
        code,
        username = Username.OrNull(),
        create_time = Time(Created),
        update_time = Time(Updated),
        persistent = Number > 0,
    });

    static string Time(DateTimeOffset time) => time.UtcDateTime.ToString("yyyy-MM-dd'T'HH:mm:ss.FFF'Z'", CultureInfo.InvariantCulture);
}
