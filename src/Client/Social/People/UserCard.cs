namespace Brelta.Client;

/// <summary>One person in a list. A press opens their profile, unless it is the player's own card.</summary>
public class UserCard : Card
{
    protected readonly AvatarHolder avatarHolder = new(120);
    protected readonly TextPrefab nameText = new() { Weight = Weight.Bold, MaxLines = 1, MinFontSize = Look.Small };

    /// <summary>The avatar, the <see cref="words"/>, and whatever a kind of card adds at the end.</summary>
    protected readonly Row line = new() { Gap = 28 };

    /// <summary>The name, and whatever a kind of card writes under it.</summary>
    protected readonly Column words = new() { Grow = 1 };

    protected PlayerInfo? cardPlayerInfo;

    public UserCard()
    {
        Padding = new Edges(30, 22);
        words.Add(nameText);
        line.Add(avatarHolder, words);
        Add(line);
    }

    protected static AllData Data => ServiceLocator.Get<AllData>();

    protected bool ShowsViewer => cardPlayerInfo?.username is { } username && username == Data.thisPlayer?.username;

    public PlayerInfo? GetPlayerInfo() => cardPlayerInfo;

    /// <param name="isGuest">The viewer only visits the list, and sees less of those on it.</param>
    public virtual void SetInfo(PlayerInfo player, bool isGuest = false)
    {
        Show(player);
        SetOnclickAction();
    }

    /// <summary>For a list of the viewer's clan: the press leads to what their role may do with the member.</summary>
    public virtual void SetInfoForGroup(PlayerInfo player, bool isGuest, MemberStatus viewerRole)
    {
        Show(player);
        SetGroupOnclickAction(viewerRole);
    }

    public virtual void SetOnclickAction() => WirePress(player => OthersProfilePopup.Show(player));

    public virtual void SetGroupOnclickAction(MemberStatus viewerRole) => WirePress(player => OthersProfilePopup_GroupAdminView.Show(player, viewerRole));

    protected void WirePress(Func<PlayerInfo, Task> open)
    {
        if (cardPlayerInfo is { } player && !ShowsViewer)
            PressedAsync = () => open(player);
        else
            Pressed = null;
    }

    void Show(PlayerInfo player)
    {
        cardPlayerInfo = player;
        nameText.SetPlayerText(player.playerName);
        avatarHolder.SetInfo(player);
    }
}
