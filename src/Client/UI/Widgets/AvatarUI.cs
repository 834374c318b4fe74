namespace Brelta.Client;

/// <summary>The bare face of an avatar, without ring or level.</summary>
[Spare]
public sealed class AvatarUI : Image
{
    public CosmeticConfig? Config { get; private set; }

    public void UpdateUI(CosmeticConfig config) => (Config, Picture) = (config, config.face);
}
