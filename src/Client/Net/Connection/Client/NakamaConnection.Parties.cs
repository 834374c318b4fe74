using Nakama;

namespace Brelta.Client;

// Friends who look for a match together, as far as the socket knows them.
public partial class NakamaConnection
{
    public int partyMaxGameCount { get; } = 4;

    /// <summary>The party that the player made or joined; empty for none.</summary>
    public string currentPartyId { get; private set; } = "";

    /// <summary>Only whoever made the party holds it.</summary>
    public IParty? currentParty { get; private set; }

    /// <summary>Whether the player is in a party, made or joined.</summary>
    public bool HasCreatedParty() => currentPartyId != "";

    public string GetPartyId() => currentPartyId;

    [Spare]
    public bool IsPartyLeader() => currentParty is not null;

    [Spare]
    public string? GetPartyLeaderUserId() => currentParty?.Leader?.UserId;

    public IEnumerable<string> GetPresentPartyUserIds() => (currentParty?.Presences ?? []).Select(member => member.UserId);

    [Spare]
    public bool IsPartyMemberPresent(string? userId) => !string.IsNullOrEmpty(userId) && GetPresentPartyUserIds().Contains(userId);

    public bool PartyIsReadyToStartGame(int memberCount) => memberCount == partyMaxGameCount;

    /// <summary>Writes the party to the log.</summary>
    [Spare]
    public void GetPartyCount()
    {
        if (currentParty is not { } party)
        {
            Log.Error(nameof(NakamaConnection), "Current party is null!");
            return;
        }

        var names = party.Presences.Select(member => member.Username).ToList();
        Log.Info(nameof(NakamaConnection), $"Party ID: {party.Id}, Members: {string.Join(", ", names)}, Leader: {party.Leader?.Username}, "
            + $"open: {party.Open}, max size: {party.MaxSize}, count:{names.Count}");
    }

    /// <summary>The id of a new party that nobody enters without the leader's yes; empty when there is none.</summary>
    public async Task<string> CreateParty()
    {
        try
        {
            var socket = ConnectedSocket;
            var party = currentParty = await socket.CreatePartyAsync(open: false, hidden: false, partyMaxGameCount);
            socket.ReceivedPartyPresence -= FollowPartyMembers;
            socket.ReceivedPartyPresence += FollowPartyMembers;
            Log.Info(nameof(NakamaConnection), $"Party created successfully. ID: {party.Id}, Leader: {party.Leader?.Username}");
            return currentPartyId = party.Id;
        }
        catch (Exception error)
        {
            Log.Warning(nameof(NakamaConnection), $"Failed to create party: {error.Message}");
            return "";
        }
    }

    void FollowPartyMembers(IPartyPresenceEvent change)
    {
        if (currentParty?.Id == change.PartyId)
            currentParty.UpdatePresences(change);
    }

    public async Task<bool> JoinParty(string partyId)
    {
        Log.Info(nameof(NakamaConnection), $"Attempting to join party: {partyId}");
        try
        {
            await ConnectedSocket.JoinPartyAsync(partyId);
            currentPartyId = partyId;
            Log.Info(nameof(NakamaConnection), $"Successfully joined party: {partyId}");
            return true;
        }
        catch (Exception error)
        {
            Log.Warning(nameof(NakamaConnection), $"Failed to join party: {error.Message}");
            // The leader may have let the player in all the same, and would wait for them.
            Engine.Host.Run(() => Quietly(() => ConnectedSocket.LeavePartyAsync(partyId)));
            return false;
        }
    }

    /// <summary>The party is remembered until <see cref="ClearPartyData"/>.</summary>
    public Task LeaveParty() => EndParty(closeAsLeader: false);

    public Task CloseParty() => EndParty(closeAsLeader: true);

    async Task EndParty(bool closeAsLeader)
    {
        try
        {
            if (HasCreatedParty())
                await AskToEndParty(closeAsLeader);
        }
        catch (Exception error)
        {
            Log.Info(nameof(NakamaConnection), $"error occured on leaveing party : {error.Message}");
        }
    }

    Task AskToEndParty(bool closeAsLeader) =>
        closeAsLeader ? ConnectedSocket.ClosePartyAsync(currentPartyId) : ConnectedSocket.LeavePartyAsync(currentPartyId);

    /// <summary>The party is forgotten at once; the task ends when the server knows, or that took too long.</summary>
    public Task AbandonPartyBestEffort(bool closeAsLeader)
    {
        var told = HasCreatedParty() && Socket is not null
            ? BestEffort(nameof(AbandonPartyBestEffort), () => AskToEndParty(closeAsLeader))
            : Task.CompletedTask;
        ClearPartyData();
        return told;
    }

    public void ClearPartyData() => (currentParty, currentPartyId) = (null, "");
}
