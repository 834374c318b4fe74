using System.Net;

namespace Brelta.Client;

/// <summary>Brings one file from the web into the player's data folder. What an earlier try left there is gone on with.</summary>
[Spare]
public sealed class DownloadData
{
    public Action<string>? OnFailDownload { get; set; }

    public static string SavePath => Host.Current.DataFolder;

    /// <summary>The path of the whole file, or an empty text when it did not arrive whole.</summary>
    public async Task<string> DownloadAsync(string folderName, string fileName, string address)
    {
        var file = Path.GetFullPath(Path.Combine(SavePath, folderName, fileName));
        if (!file.StartsWith(Path.GetFullPath(SavePath) + Path.DirectorySeparatorChar, StringComparison.Ordinal))
            return Fail($"\"{folderName}/{fileName}\" is no place for a download.");

        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        var length = await FindLength(address);
        var present = File.Exists(file) ? new FileInfo(file).Length : 0;
        if (present == length)
            return file;

        // What is longer than the whole file is no part of it, and gives way.
        var error = await Load(file, address, present < length ? present : 0);
        var arrived = new FileInfo(file).Length;
        return arrived == length ? file : Fail(error ?? $"{arrived} of {length} bytes arrived.");
    }

    async Task<long> FindLength(string address)
    {
        using var request = new WebRequest(HttpMethod.Head, address);
        DownloadManager.AddNewRequest(request, this);
        await request.SendWebRequestAsync();
        return request.Response!.Content.Headers.ContentLength ?? throw new WebRequestException("the server doesn't say how long the file is");
    }

    /// <summary>Says what broke off the transfer, if anything did.</summary>
    async Task<string?> Load(string file, string address, long present)
    {
        using var request = new WebRequest(HttpMethod.Get, address, from: present > 0 ? present : null);
        DownloadManager.AddNewRequest(request, this);
        await request.SendWebRequestAsync();
        try
        {
            // Many servers ignore the wish for the rest and send the whole file.
            var isRest = request.Response!.StatusCode == HttpStatusCode.PartialContent;
            using var stream = new FileStream(file, isRest ? FileMode.Append : FileMode.Create);
            await request.SaveTo(stream);
            return null;
        }
        catch (Exception error) when (error is IOException or HttpRequestException or UnauthorizedAccessException)
        {
            return error.Message;
        }
    }

    string Fail(string error)
    {
        Log.Warning(nameof(DownloadData), error);
        OnFailDownload?.Invoke(error);
        return "";
    }
}
