namespace Brelta.Client;

/// <summary>Where a player without a clan finds one or founds one.</summary>
public sealed class AllGroupsPopup : GroupsListPopup
{
    public readonly Button createGroupButton = new("clan.create_own", Tone.Green, "crown") { Pressed = () => ClientCoordinator.Instance?.OpenPopup<CreateGroupPopop>() };

    readonly TopBarDataElements topElemets = new();

    public AllGroupsPopup() : base("clan.clans")
    {
        head.Insert(0, topElemets);
        page.Add(new Stack { Padding = new Edges(120, 24, 120, 40), Children = [createGroupButton] });
    }

    protected override Task OpenProfile(ClanGroup clan) => GroupProfilePopup.Show<GroupProfilePopup_NonMemberView>(clan);

    public override void OnOpen()
    {
        base.OnOpen();
        Run(async () => topElemets.SetData(await Await(allData.GetThisPlayerData())));
    }

    /// <summary>Opens the home screen again, which has closed itself to open this one.</summary>
    public override void OnClose()
    {
        base.OnClose();
        ClientCoordinator.Instance?.OpenPanel<HomePanel>();
    }
}
