namespace Brelta.Client;

/// <summary>
/// What the player has the server do. When no answer comes, it may have been done all the same, and the popup in which it was
/// asked for goes on offering it, as do those behind. So they close before anything in them can be pressed again. Opened anew,
/// they ask how things stand. Nor is the player told that it failed.
/// </summary>
sealed class ServerChange
{
    /// <summary>The one that the running code belongs to. What the game does by itself meanwhile belongs to none.</summary>
    static readonly AsyncLocal<ServerChange?> current = new();

    bool isUnanswered, isRefused;

    /// <summary>Whether something that the player has pressed for is still being done.</summary>
    public static bool IsUnderWay => Host.Current.Own<UnderWay>().Count > 0;

    /// <summary>Whether something that the running change had the server do got no answer.</summary>
    public static bool IsUnanswered => current.Value is { isUnanswered: true };

    /// <summary>Whether the server has said no to something in the running change. What was never sent it has not refused.</summary>
    public static bool IsRefused => current.Value is { isRefused: true };

    /// <summary>Makes the rest of the calling async method a change of its own, with all that it calls.</summary>
    public static void Begin() => current.Value = new ServerChange();

    public static void NoteSilence() => current.Value?.isUnanswered = true;

    public static void NoteRefusal() => current.Value?.isRefused = true;

    /// <param name="place">What was pressed, or the popup that the work belongs to.</param>
    public static async Task Do(Node place, Func<Task> work)
    {
        var shown = ClientCoordinator.Instance?.WithThoseBehind(PopupOf(place)) ?? [];
        var underWay = Host.Current.Own<UnderWay>();
        underWay.Count++;
        Begin();
        try
        {
            await work();
        }
        finally
        {
            underWay.Count--;
            if (IsUnanswered)
                await CloseOutdated(shown);
        }
    }

    static async Task CloseOutdated(Popup[] shown)
    {
        Popup[] outdated = [.. shown.Where(popup => popup.ClosesWithoutAnswer && !popup.IsDestroyed)];
        // Those that stay know better than this whether it worked.
        if (outdated.Length > 0 || (shown.All(popup => popup.ClosesWithoutAnswer) && TextCautionNotif.instance is { HasBadNews: true }))
            Toast.Plain("error.no_answer", hold: 2);
        await ServiceLocator.Get<AllData>().GetThisPlayerData(forceFetch: true, showLoading: ClientCoordinator.IsInHomeScene);
        foreach (var popup in outdated)
            ClientCoordinator.Instance?.ClosePopup(popup);
        ClientCoordinator.Shown<HomePanel>()?.RefreshPromises();
    }

    static Popup? PopupOf(Node? place)
    {
        while (place is not (null or Popup))
            place = place.Parent;
        return (Popup?)place;
    }

    sealed class UnderWay
    {
        public int Count;
    }
}
