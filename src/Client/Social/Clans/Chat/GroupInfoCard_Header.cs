/*
 * Shows the clan's picture and name with the player's role as one pressable row. Initialize fills
 * in the clan and may run again for the same one. The role and the request mark start hidden and
 * are set separately, once the chat has its answers about members and join requests.
 */
namespace Brelta.Client;

/// <summary>The player's clan at the head of its chat. A press opens its profile.</summary>
public sealed class GroupInfoCard_Header : Row
{
    public readonly Badge newMembeNotification = new() { Active = false };

    readonly Image groupFace = new();
    readonly TextPrefab groupName = new(fontSize: Look.Heading) { Color = Color.White, Weight = Weight.Bold, MaxLines = 1, MinFontSize = Look.Small };
    readonly TextPrefab viewerRoleText = new(fontSize: Look.Small) { Color = Look.Gold, Weight = Weight.Bold };
    readonly RoleTag roleTag = new() { Padding = new Edges(16, 0), Active = false };

    public GroupInfoCard_Header()
    {
        Gap = 20;
        roleTag.Add(viewerRoleText);
        var hint = new TextPrefab("clan.see_members", Look.Small) { Color = Color.White.Fade(0.65f) };
        var onward = new Row { Children = [hint, new Chevron(34, hint.Color)] };
        Add(new Node { Width = 116, Height = 116, Children = [groupFace, newMembeNotification] },
            new Column { Grow = 1, Children = [groupName, new Row { Gap = 18, Children = [roleTag, onward] }] });
    }

    public void Initialize(ClanGroup clan)
    {
        groupName.SetPlayerText(clan.Name);
        // The name shows at once, while the picture follows when the avatar's record has loaded.
        Run(async () => groupFace.Picture = (await Await(clan.Avatar())).face);
        // Assigned rather than added, so a repeated Initialize replaces the handler together with
        // its fallback clan.
        Pressed = () =>
        {
            AudioManager.Play("Button");
            // The store's record is newer after an upgrade.
            Run(() => GroupProfilePopup.Show<GroupProfilePopup_MemberView>(ServiceLocator.Get<AllData>().GetCurrentGroup ?? clan));
        };
    }

    /// <summary>Only leaders and co-leaders have theirs shown.</summary>
    public void ShowRole(MemberStatus role)
    {
        roleTag.Active = role.IsModerator();
        viewerRoleText.SetText(MemberStatusLabels.StatusLine(role));
    }

    public void ShowRequestMark(bool somebodyWaits)
    {
        if (somebodyWaits)
            newMembeNotification.ShowDot();
        newMembeNotification.Active = somebodyWaits;
    }

    sealed class RoleTag : Row
    {
        /// <summary>
        /// Half the height as radius rounds the ends fully: a tag 40 high gets a radius of 20.
        /// </summary>
        protected override void Draw(Painter painter) => painter.Fill(Area, Look.Gold.Fade(0.2f), Size.Y / 2);
    }
}
