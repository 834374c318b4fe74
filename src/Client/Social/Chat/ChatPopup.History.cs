namespace Brelta.Client;

// The history, page by page: first the newest messages, then older ones as the reader asks for them.
public abstract partial class ChatPopup
{
    const double MaxDoubtSeconds = 3;

    /// <summary>Until the first page is there, nothing counts as read.</summary>
    protected bool isHistoryShown { get; private set; }

    protected bool isLoadingMore { get; private set; }

    /// <summary>Counts how often the chat began to load: a page that was asked for before comes too late.</summary>
    int loadings;

    /// <summary>Whether the history goes back further than the page that was loaded last.</summary>
    protected abstract bool HasMoreHistory { get; }

    /// <summary>Whether there is a page to ask for: the first one, as long as it is missing, or an older one.</summary>
    protected bool HasMorePages => !isHistoryShown || HasMoreHistory;

    /// <summary>The newest shown message of somebody else that says something.</summary>
    protected ChatMessageDto? NewestOfOthers =>
        gameChatMessages.FindLast(bubble => !IsOwnMessage(bubble.Record!) && !string.IsNullOrEmpty(bubble.Record!.Content))?.Record;

    /// <summary>Fetches the next page: the first one oldest first, later ones newest first. Null when it can't be had.</summary>
    protected abstract Task<List<ChatMessageDto>?> FetchPage();

    /// <summary>What is shown has been read.</summary>
    protected abstract void MarkAsRead();

    /// <summary>Empties the chat and loads it from its newest page.</summary>
    protected void LoadAnew()
    {
        loadings++;
        isHistoryShown = isLoadingMore = false;
        moreRow.Active = nothingYet.Active = false;
        ClearAll();
        Run(LoadFirstPage);
    }

    /// <inheritdoc cref="LoadPage"/>
    protected virtual async Task<bool> LoadFirstPage()
    {
        await EnsureThisPlayerLoadedAsync();
        return await LoadPage();
    }

    /// <inheritdoc cref="LoadPage"/>
    /// <remarks>It goes on until one brings something to see: a press on a page of joins and leaves would seem to do nothing.</remarks>
    protected async Task<bool> LoadMoreMessages()
    {
        if (!isHistoryShown)
            return await LoadFirstPage();
        var oldest = gameChatMessages.FirstOrDefault();
        while (await LoadPage())
        {
            if (!HasMoreHistory || gameChatMessages.FirstOrDefault() != oldest)
                return true;
        }

        return false;
    }

    /// <summary>Shows the next page. False when it can't be had; it is then offered again.</summary>
    /// <param name="senders">Ends when the bubbles can find out who wrote them.</param>
    protected async Task<bool> LoadPage(Task? senders = null)
    {
        if (isLoadingMore)
            return false;
        var loading = loadings;
        isLoadingMore = true;
        moreRow.Active = isHistoryShown;
        try
        {
            var asked = FetchPage();
            await (senders ?? Task.CompletedTask);
            var page = await Await(asked);
            // It may not be the player's chat any more, and then closes. On a mute line nobody can tell.
            if (page is null && !isHistoryShown && loading == loadings)
                await Await(TryToCatchUp().EndsWithin(MaxDoubtSeconds));
            if (loading != loadings)
                return false;
            if (page is null)
                Toast.Error("common.connection_error_please_try_again");
            else if (isHistoryShown)
                HandleLoadedMessages(page);
            else
                ShowFirstPage(page);
            // Other bubbles may be in view.
            OnChatScrollChanged();
            return page is not null;
        }
        finally
        {
            if (loading == loadings)
            {
                isLoadingMore = false;
                moreRow.Active = HasMorePages;
            }
        }
    }

    void ShowFirstPage(List<ChatMessageDto> page)
    {
        SetMessages(page, HasMoreHistory);
        isHistoryShown = true;
        MarkAsRead();
    }
}
