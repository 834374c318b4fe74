namespace Brelta.Server;

/// <param name="id">Devices remember by it what they have shown, so none is ever used again.</param>
/// <param name="text_en">Without it the Persian text is for everybody.</param>
public sealed record NewsItem(int id, string text_fa, string? text_en)
{
    /// <summary>The picture, and what the button opens: an address, or the name of one of the <see cref="WebFiles"/>.</summary>
    public string? url, redirectToAddress;

    public string? okButtonText_fa, okButtonText_en;

    /// <summary>It pops up once; otherwise it only stands in the inbox.</summary>
    public bool showTheBanner;

    public bool isActive = true;
    public string? sentDate;
}
