/*
 * Reads the news out of the server's reply and picks those to pop up, using one read mark per news
 * id in the device's preferences.
 */
using System.Text.Json;

namespace Brelta.Client;

// The news, and which of them this device has shown.
public sealed partial class Loader
{
    public List<Message> LoadNews(string? reply)
    {
        try
        {
            // Null entries are dropped, and a reply without messages gives an empty list, so
            // callers never get null.
            return [.. Wire.Read<Messages>(reply)?.messages?.Values.OfType<Message>() ?? []];
        }
        catch (JsonException error)
        {
            Log.Warning(nameof(Loader), $"LoadNews failed: {error.Message}");
            return [];
        }
    }

    /// <summary>The news that should pop up.</summary>
    public List<Message> CheckNewNews(List<Message> news) => news.FindAll(item => item.isActive && item.showTheBanner && !Preferences.Current.Has(ReadMarkOf(item.id)));

    public void SetMessageToRead(int newsId)
    {
        if (!Preferences.Current.Has(ReadMarkOf(newsId)))
            Preferences.Current.Set(ReadMarkOf(newsId), 1);
    }

    /// <summary>
    /// Formatted without regard to the device's culture, so that a mark is found again after a
    /// change of language.
    /// </summary>
    string ReadMarkOf(int newsId) => FormattableString.Invariant($"{staticData.newsPref}{newsId}");
}
