using Nakama;

namespace Brelta.Client;

// What the server tells unasked goes to the store, and from there to whoever listens to NakamaEvent.
public sealed partial class ConnectionService
{
    /// <summary>Whether a chat's message is passed on: a written, changed or removed one, and that somebody was thrown out of the clan.</summary>
    static bool IsForwarded(int channelMessageCode) => channelMessageCode is 0 or 1 or 2 or 6;

    public void OnReceivedNotification(IApiNotification notification) => TakeNews(new NotificationDecoder(notification, allData, serverHandler).Run);

    /// <summary>A line that somebody writes holds all there is to know. After a change or a removal the game asks for more.</summary>
    public void RecievedChannelMessage(IApiChannelMessage message)
    {
        if (message.Code == (int)ChannelMessageCode.Chat)
            host.Post(() => Host.Run(() => Forward(message)));
        else
            TakeNews(() => Forward(message));
    }

    public void OnReceivedStatusPresence(IStatusPresenceEvent change) => host.Post(() => allData.OnPresenceUpdate(change));

    void TakeNews(Func<Task> work) => host.Post(() =>
    {
        allData.FollowUps.NoteNews();
        Host.Run(work);
    });

    async Task Forward(IApiChannelMessage message)
    {
        if (!IsForwarded(message.Code) || loader.LoadChat(message) is not { } chat)
            return;
        if (string.IsNullOrEmpty(chat.SenderId))
            chat.SenderId = message.SenderId;
        if (allData.Friends.IsUnwanted(chat))
            return;
        await Loader.EnsureChatSenderNameAsync(chat);
        allData.RecievedANewMessage(chat);
        NakamaEvent<ChatMessageDto>.Publish(chat);
    }
}
