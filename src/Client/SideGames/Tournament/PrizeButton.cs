namespace Brelta.Client;

/// <summary>A small button whose press tells a prize for a second.</summary>
public sealed class PrizeButton(string picture, float size) : PoppingButton<TournomantReward>(picture, size, new() { Place = Place.Center(340, 112) });
