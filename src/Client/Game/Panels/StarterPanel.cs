namespace Brelta.Client;

/// <summary>The banner that opens a match.</summary>
public partial class StarterPanel : GameUIPopup;
