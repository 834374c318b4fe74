namespace Brelta.Client;

/// <summary>How one cosmetic looks.</summary>
/// <param name="ID">Its number within its kind, as players' records name it.</param>
/// <param name="face">Its picture; none for frames and banners, which are made of colour.</param>
public sealed record CosmeticConfig(int ID, Picture? face, Brush Color);
