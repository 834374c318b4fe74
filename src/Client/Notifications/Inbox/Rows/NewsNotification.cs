namespace Brelta.Client;

/// <summary>An item of the news. Only one that pops up can be opened.</summary>
public sealed class NewsNotification : NotificationItem
{
    public NewsNotification(Message message) : base("newspaper", Look.Teal)
    {
        text_holder.SetPlayerText(message.LocalizedText);
        if (message.showTheBanner)
            Opens<NewsPopup>(popup => popup.SetNews([message]));
        else
            text_holder.MaxLines = null;
    }
}
