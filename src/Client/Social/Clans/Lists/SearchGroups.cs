namespace Brelta.Client;

/// <summary>Lets the member of a clan look at the others.</summary>
public sealed class SearchGroups() : GroupsListPopup("clan.other_clans")
{
    protected override Task OpenProfile(ClanGroup clan) => GroupProfilePopup.Show<GroupProfilePopup_SearchView>(clan);
}
