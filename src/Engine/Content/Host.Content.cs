namespace Brelta.Engine;

public abstract partial class Host
{
    /// <summary>Pictures and data files by name.</summary>
    public Content Content => Own<Content>();

    /// <summary>Pictures by web address.</summary>
    public WebPictures WebPictures => Own<WebPictures>();
}
