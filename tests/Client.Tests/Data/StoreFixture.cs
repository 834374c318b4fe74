using Nakama;
using Nakama.TinyJson;

namespace Brelta.Client.Tests;

/// <summary>The data store of one game, on a server whose replies are scripted.</summary>
public abstract class StoreFixture : CallFixture
{
    protected StoreFixture()
    {
        ServiceLocator.Register<NakamaConnection>(Server);
        ServiceLocator.Register(new StaticData());
        Store = NewStore();
    }

    protected AllData Store { get; }

    protected static PlayerInfo Record(string json) => Wire.Read<PlayerInfo>(Json(json))!;

    protected static object User(string id, string metadata) =>
        new { id, username = $"{id}-name", display_name = id.ToUpperInvariant(), metadata = Json(metadata), create_time = "2024-01-01T03:30:00+03:30" };

    /// <summary>A record of the server's own client, which keeps the classes behind its interfaces to itself.</summary>
    protected static T Delivered<T>(object record) => (T)typeof(JsonParser).GetMethod(nameof(JsonParser.FromJson))!
        .MakeGenericMethod(typeof(IClient).Assembly.GetType($"Nakama.{typeof(T).Name[1..]}")!)
        .Invoke(null, [Wire.Write(record).Replace("\\u0022", "\\\"")])!;

    protected void AccountIs(string? metadata) => Server.Account = metadata is null ? null : Delivered<IApiAccount>(new { user = User("me", metadata) });
}
