using System.Text.Json.Nodes;

namespace Brelta.Server;

/// <summary>The operator's news to everybody: those of news.json, and those published since. No remote call changes them.</summary>
public sealed class News : Feature
{
    public override Schema Tables => new("news", "CREATE TABLE news (id INTEGER PRIMARY KEY, json TEXT NOT NULL)");

    /// <summary>Takes the place of an item with the same id. One that is not active is thereby withdrawn.</summary>
    public void Publish(NewsItem item) => Db.Run($"INSERT OR REPLACE INTO news VALUES ({item.id}, {item with { sentDate = item.sentDate ?? ServerJson.Time(UnixNow) }})");

    /// <summary>Only the active ones: the inbox shows whatever it gets.</summary>
    [Call("get_messages")]
    object List(Request request)
    {
        var items = Db.List<NewsItem>($"SELECT json FROM news").Concat(Content.Read<NewsItem[]>("news")).DistinctBy(item => item.id);
        var messages = new JsonObject();
        foreach (var item in items.Where(item => item.isActive).OrderBy(item => item.id))
            messages[$"{item.id}"] = WebFiles.Resolve(ServerJson.Tree(item), request, nameof(item.url), nameof(item.redirectToAddress));
        return new { messages, status = true };
    }
}
