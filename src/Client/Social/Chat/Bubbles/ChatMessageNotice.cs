/*
 * Shows a clan event as one centred line of picture, sentence and time on a glass ground. The
 * constructor moves the text controls of the base class into that line, and SendMessage sets only
 * the sentence, so no name, avatar or report is offered.
 */
namespace Brelta.Client;

/// <summary>What has happened in the clan: somebody came, went, rose or fell.</summary>
public sealed class ChatMessageNotice : ChatMessage
{
    public ChatMessageNotice(ChatObjectKind kind) : base(isOwn: false)
    {
        // The ladder is what remains for ClanRoleNotice, the fall from a role.
        var picture = kind switch
        {
            ChatObjectKind.SomeOneJoined => "wave-hand",
            ChatObjectKind.SomeOneLeft => "door",
            ChatObjectKind.SomeOneKicked => "prohibited",
            ChatObjectKind.AdminPromote => "glowing-star",
            _ => "ladder",
        };
        Center();
        LightenLabels();
        contentHolder.Paper = Look.Glass;
        chatText.Color = Color.White;
        chatText.FontSize = Look.Small;
        var line = contentHolder.Add(new Row { Gap = 16, Children = [new Image(picture) { Width = 48, Height = 48 }] });
        chatText.MoveUnder(line);
        timeText.MoveUnder(line);
    }

    public override void SendMessage(string text, string? name, PlayerInfo? info, GamePlayerInfo? seat) => chatText.SetText(TextFilter.Clean(text));
}
