namespace Brelta.Client;

/// <summary>
/// The own controls of the person who holds the device, below the table: another roll of the die, the way home, and
/// the ways to the others: stickers, chat and the microphone. A seat that has them is that person's seat.
/// </summary>
public sealed partial class ThisPlayerUI : Row
{
    public const float ControlsHeight = 124;

    readonly GameStickerOpenButton stickerButton = new();
    readonly GameChatOpenButton chatButton = new();

    public ThisPlayerUI()
    {
        Height = ControlsHeight;
        Gap = 20;
        homeButton.Pressed = OnHomeClicked;
        Add(rerollButton, new Node { Grow = 1 }, homeButton, stickerButton, chatButton, voiceHandler);
    }

    public PlayerVoiceHandler voiceHandler { get; } = new();

    public void WearBoard(BoardConfig board)
    {
        stickerButton.Restyle(board.stickerIconSprite, board.Buttons);
        chatButton.Restyle(board.chatIconSprite, board.Buttons);
        voiceHandler.WearBoard(board);
    }

    /// <param name="isOnline">There are others, who see and hear the person.</param>
    public void Initialize(Action onRerollClicked, int rerollPrice, int rerollTicketCount, bool isOnline)
    {
        rerollButton.Pressed = onRerollClicked;
        UpdateRerollStat(rerollPrice, rerollTicketCount);
        stickerButton.Active = chatButton.Active = voiceHandler.Active = isOnline;
    }
}
