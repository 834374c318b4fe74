namespace Brelta.Client;

/// <summary>Registers a party with the server, and keeps its advert in the clan's chat true: the count follows the party, and it is closed in the end.</summary>
public sealed class PartyDataHandler
{
    /// <summary>An advert that names this many members is shown as closed in the clan's chat.</summary>
    public const int ClosedCount = 100;

    sealed record Advert(string PartyId, string MessageId, string GroupId, string ChannelId, GameMode Mode);

    ServerHandler serverHandler = null!;
    AllData allData = null!;
    NakamaConnection connection = null!;

    string? registeredPartyId;
    Advert? advert;

    public void Initialize(ServerHandler serverHandler, AllData allData, NakamaConnection connection)
    {
        this.serverHandler = serverHandler;
        this.allData = allData;
        this.connection = connection;
    }

    public Task StartParty(string partyId) => serverHandler.AddToPartyStorage(registeredPartyId = partyId);

    /// <summary>Remembers the advert, which has just been posted.</summary>
    public void SetData(string partyId, string messageId, string groupId, string channelId, GameMode gameMode)
    {
        advert = new(partyId, messageId, groupId, channelId, gameMode);
        new PendingPartyTermination { channelId = channelId, partyMessageId = messageId, messageJson = Write(advert, ClosedCount), partyId = partyId }.SavePendingTermination();
    }

    public void UpdatePartyCount(int count)
    {
        if (advert is { } posted)
            Host.Run(() => serverHandler.UpdateChatMessage(Write(posted, count), posted.ChannelId, posted.MessageId));
    }

    string Write(Advert posted, int count) => Wire.Write(new ChatMessageDto
    {
        isPartyMessage = true,
        IsGroupMessage = true,
        Content = posted.PartyId,
        partyCount = count,
        partyGameMode = $"{posted.Mode}",
        GroupId = posted.GroupId,
        SenderId = allData.thisPlayer?.UserId,
        SenderUsername = allData.thisPlayer?.username,
        SenderName = allData.thisPlayer?.playerName,
        Timestamp = Host.Current.Clock.Now.UtcDateTime,
    });

    /// <summary>Closes the advert and forgets the party.</summary>
    public void TerminateParty(bool removeFromQueue)
    {
        var partyId = registeredPartyId;
        registeredPartyId = null;
        advert = null;
        Host.Run(FlushPendingTerminationAsync);
        if (removeFromQueue && partyId is not null && connection.IsConnected)
            Host.Run(() => serverHandler.RemoveFromPartyStorage(partyId));
    }

    /// <summary>Sends the closing message that is still owed. When that fails, it is owed at the next connect.</summary>
    public async Task FlushPendingTerminationAsync()
    {
        // Outside the clan, its chat can't be written to any more.
        if (PendingPartyTermination.LoadPendingTermination() is not { } owed || allData.GetCurrentGroup is null)
        {
            PendingPartyTermination.ClearPendingTermination();
            return;
        }

        if (!connection.IsConnected || !await allData.Clans.EnsureGroupChatChannelReady())
            return;
        if (await serverHandler.UpdateChatMessage(owed.messageJson, owed.channelId, owed.partyMessageId) is { Success: false } failed)
            Log.Warning(nameof(PartyDataHandler), $"FlushPendingTermination failed; will retry on next connect: {failed.Error}");
        else if (PendingPartyTermination.LoadPendingTermination()?.partyMessageId == owed.partyMessageId)
            PendingPartyTermination.ClearPendingTermination();
    }
}
