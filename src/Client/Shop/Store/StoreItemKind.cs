namespace Brelta.Client;

/// <summary>The lists of the currency store, under the server's names.</summary>
public enum StoreItemKind { coin_packs = 0, gem_packs = 1, booster = 2 }
