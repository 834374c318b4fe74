namespace Brelta.Client;

/// <summary>The tab of one pack. A pack that the player doesn't own is grey, under a lock.</summary>
public sealed class ChatStickerPopupToggle : Card
{
    readonly Image preview;
    readonly Image Lock = new("lock") { Floats = true, Place = Place.BottomEnd(52, 52, -4, -4) };

    public ChatStickerPopupToggle(PicStickerPackConfig pack)
    {
        PackId = pack.ID;
        Width = 124;
        Height = 124;
        Padding = 18;
        Radius = Look.RowRadius;
        preview = new Image { Picture = pack.face };
        Add(preview, Lock);
    }

    public int PackId { get; }

    public bool IsLocked => Lock.Active;

    public void SetLocked(bool isLocked) => Lock.Active = preview.Grey = isLocked;
}
