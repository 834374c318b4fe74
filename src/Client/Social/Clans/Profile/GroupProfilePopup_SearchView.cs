namespace Brelta.Client;

/// <summary>A clan as the member of another one sees it: there is nothing to press.</summary>
public sealed class GroupProfilePopup_SearchView : GroupProfilePopup;
