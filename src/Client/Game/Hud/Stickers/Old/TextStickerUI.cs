namespace Brelta.Client;

/// <summary>Stands for an older pack of text stickers: with its name.</summary>
[Spare]
public sealed class TextStickerUI : Stack
{
    readonly TextPrefab nameText = new() { Weight = Weight.Bold, Align = TextAlign.Center };

    public TextStickerUI() => Add(nameText);

    public OldTextStickerPackConfig? Pack { get; private set; }

    public void UpdateUI(OldTextStickerPackConfig pack)
    {
        Pack = pack;
        nameText.SetText(pack.Name);
    }
}
