namespace Brelta.Client;

/// <summary>Knows all downloads that are running, for a screen that shows how far they are or that one has failed.</summary>
[Spare]
public static class DownloadManager
{
    sealed class State
    {
        public readonly List<WebRequest> Requests = [];
        public readonly List<DownloadData> Jobs = [];
        public Action<WebRequest>? OnAddNewRequest;
        public Action<string>? OnError;
    }

    static State Current => Host.Current.Own<State>();

    public static IReadOnlyList<WebRequest> WebRequests => Current.Requests;

    public static IReadOnlyList<DownloadData> DownloadDatas => Current.Jobs;

    public static Action<WebRequest>? OnAddNewRequest
    {
        get => Current.OnAddNewRequest;
        set => Current.OnAddNewRequest = value;
    }

    public static Action<string>? OnError
    {
        get => Current.OnError;
        set => Current.OnError = value;
    }

    /// <summary>The average of those still running; 1 when there are none.</summary>
    public static float DownloadProgress
    {
        get
        {
            Current.Requests.RemoveAll(request => request.IsDone);
            return Current.Requests.Count == 0 ? 1 : Current.Requests.Average(request => request.DownloadProgress);
        }
    }

    public static void AddNewRequest(WebRequest? request, DownloadData job)
    {
        if (request is null)
            return;
        Current.Requests.Add(request);
        OnAddNewRequest?.Invoke(request);
        // One download makes two requests, but its failure is one.
        if (Current.Jobs.Contains(job))
            return;
        Current.Jobs.Add(job);
        job.OnFailDownload += SetError;
    }

    public static void Reset()
    {
        foreach (var job in Current.Jobs)
            job.OnFailDownload -= SetError;
        Current.Jobs.Clear();
        Current.Requests.Clear();
    }

    public static void SetError(string error) => OnError?.Invoke(error);

    public static void ErrorWhileDownloading()
    {
        Log.Info(nameof(DownloadManager), "invoking error");
        OnError?.Invoke(LocalizationManager.Get("app.error_getting_data_make_sure"));
    }
}
