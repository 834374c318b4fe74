using System.Numerics;

namespace Brelta.Client;

/// <summary>How one cosmetic looks.</summary>
/// <param name="ID">Its number within its kind, as players' records name it.</param>
public abstract record CosmeticConfig(int ID)
{
    /// <summary>Its address among the <see cref="CosmeticAssets"/>.</summary>
    public abstract string name { get; }

    /// <summary>Chosen when it is asked for: the looks are loaded before the player's region is known.</summary>
    public virtual Picture face => Named(CosmeticConfigRegionFaceSwap.ResolveFace(name));

    /// <summary>How shops, inventories and rewards show it.</summary>
    public virtual Picture ShopFace => face;

    protected static Picture Named(string picture) => Host.Current.Content.Picture(picture);

    protected Picture Drawn(string part, Vector2 size, Action<Painter> draw) => Host.Current.Content.Picture($"{name}/{part}", size, draw);
}
