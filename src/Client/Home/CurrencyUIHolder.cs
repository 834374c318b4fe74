namespace Brelta.Client;

/// <summary>Every top bar that shows coins, gems and experience, so that a change reaches all of them.</summary>
public sealed partial class CurrencyUIHolder;
