namespace Brelta.Client;

/// <summary>The store for which this edition of the game is made.</summary>
public enum Market { Bazaar = 0, Myket = 1, ZarinPal = 2, Website = 3, GooglePlay = 4, HillaPay = 5 }
