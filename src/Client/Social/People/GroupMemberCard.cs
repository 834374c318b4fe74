/*
 * Fills a clan member's row and wires its press by the viewer's role. The SetInfo that takes a
 * role stores it and calls the other one, which fills the texts and uses SetInfoForGroup of the
 * base class to store the player and wire the press. Monthly cups and donations come through calls
 * of their own; since SetInfo writes the player's overall cups, ApplyMonthlyClanCups has to follow
 * it.
 */
namespace Brelta.Client;

/// <summary>A member of a clan, with role, cups and what they have given this month.</summary>
public class GroupMemberCard : UserCard
{
    static readonly Brush thisPlayerCardBackground = new(Color.Mix(Color.White, Look.Gold, 0.2f), Color.Mix(Color.White, Look.Gold, 0.5f));

    readonly OnlineStatus memberStatus = new();
    protected readonly TextPrefab memberStatText = new(fontSize: Look.Small) { Weight = Weight.Bold };
    readonly TextPrefab lastOnlineTimeText = new(fontSize: Look.Small) { Color = Look.SoftInk };
    readonly Counter cupText = new() { Weight = Weight.Bold, Color = Look.Price };
    readonly TextPrefab monthlyDonationText = new(fontSize: Look.Small) { Weight = Weight.Bold, Color = Look.SoftInk };
    readonly Row cups, donations;
    readonly Brush othersBackground;
    MemberStatus thisPhonePlayerStat = MemberStatus.Member;
    bool isGuest;

    public GroupMemberCard()
    {
        // Kept before anything changes Body, so that a card that showed the viewer can get its
        // usual background back for somebody else.
        othersBackground = Body;
        donations = new Row { Gap = 10, Active = false, Children = [monthlyDonationText, new Image("gift") { Width = 40, Height = 40 }] };
        words.Add(new Row { Gap = 20, Children = [memberStatText, memberStatus, lastOnlineTimeText] });
        cups = new Row { Gap = 10, Children = [cupText, new Image("trophy") { Width = 52, Height = 52 }] };
        line.Add(new Column { Across = Align.End, Children = [cups, donations] });
    }

    public void SetInfo(PlayerInfo player, MemberStatus viewerRole, bool isGuest)
    {
        // The role goes first because SetInfo reads it when wiring the press; otherwise the press
        // would carry the role set earlier, or Member on a new card.
        SetViewerGroupRole(viewerRole);
        SetInfo(player, isGuest);
    }

    public override void SetInfo(PlayerInfo player, bool isGuest = false)
    {
        this.isGuest = isGuest;
        cupText.Value = player.cup;
        memberStatus.SetStatus(OnlineStatus.Of(player.online, player.inGame));
        memberStatText.SetText(MemberStatusLabels.StatusLine(player.memberStatus));
        memberStatText.Color = player.memberStatus.IsModerator() ? Look.DarkBlue : Look.SoftInk;
        SetInfoForGroup(player, isGuest, thisPhonePlayerStat);
        lastOnlineTimeText.ShowLastOnline(player);
        // Has to follow SetInfoForGroup: ShowsViewer compares the stored player, which before that
        // call is still the previous one.
        Body = ShowsViewer ? thisPlayerCardBackground : othersBackground;
    }

    public void SetViewerGroupRole(MemberStatus viewerRole) => thisPhonePlayerStat = viewerRole;

    public override void SetOnclickAction() => WirePress(member => OthersProfilePopup.Show(member, showFriendParts: !isGuest));

    /// <param name="count">Null while it isn't known. Those of all time, which the card shows otherwise, would be taken for it.</param>
    public void ApplyMonthlyClanCups(int? count)
    {
        // Null hides the cups, while a known 0 is shown as 0.
        cups.Active = count is not null;
        cupText.Value = count ?? 0;
    }

    public void ApplyMonthlyDonations(int count)
    {
        monthlyDonationText.SetText($"{count}");
        // The row starts hidden and appears with the first count, even if that is 0.
        donations.Active = true;
    }

    /// <summary>Unlike on a friend's card, whoever is in a match counts as online.</summary>
    public void UpdateOnlineStatus(bool isOnline, bool isInGame)
    {
        if (cardPlayerInfo is { } member)
        {
            // With isOnline false and isInGame true the member is stored as online and the light
            // shows InGame, where the bare flags would give Offline.
            member.online = isOnline || isInGame;
            member.inGame = isInGame;
        }
        memberStatus.SetStatus(OnlineStatus.Of(isOnline || isInGame, isInGame));
        // Comes after the flags are stored, because the text is chosen from them: it is hidden for
        // a member who is online or in a game, and also when the card has no player.
        lastOnlineTimeText.ShowLastOnline(cardPlayerInfo);
    }
}
