/*
 * Offers a player without a connection the offline match, the settings and another try at
 * connecting. The constructor only lays out the controls; OnOpen gives them their actions and
 * starts filling the profile from what AllData holds. GoOnline returns nothing: how the attempt
 * went is read from the connection state in AllData.
 */
namespace Brelta.Client;

/// <summary>The home screen without a server: a match on this device, the settings, and the way back online.</summary>
public sealed partial class HomePanel_Offline : Panel
{
    readonly ProfileHolder profileHolder = new();
    readonly IconButton settingButton = new("gear", Tone.White, 104);
    readonly Button offlineButton = new("home.play", Tone.Green, "die", ButtonSize.Large);
    readonly Button onlineButton = new("home.go_online", Tone.Blue, "globe");
    readonly Village village = new() { Grow = 1 };
    PlayerInfo playerInfo = new();

    public HomePanel_Offline() => Add(
        new Background(Background.Home),
        new Column
        {
            Padding = new Edges(36, 36, 36, 96),
            Children =
            [
                new Row { Along = Align.Fill, Children = [profileHolder, settingButton] },
                new GameLogo { Height = 250 },
                village,
                new Column { Padding = new Edges(96, 0), Gap = 30, Children = [offlineButton, onlineButton] },
            ],
        });

    public override bool IsHome => true;

    /// <summary>
    /// The actions are assigned, not added, so opening the screen again replaces them and a press
    /// still runs one flow.
    /// </summary>
    public override void OnOpen()
    {
        offlineButton.Pressed = () => Run(PlayOffline);
        settingButton.Pressed = () => ClientCoordinator.Instance?.OpenPopup<SettingPopup>();
        onlineButton.Pressed = () => Run(GoOnline);
        Run(SetProfileDataFromCacheAsync);
        base.OnOpen();
    }

    protected override void PlayOpenAnimation() => village.Arrive();

    async Task PlayOffline()
    {
        // Blocks a second press while the popup is being opened. The finally below gives the
        // button back even when opening throws.
        offlineButton.Interactable = false;
        try
        {
            if (ClientCoordinator.Instance is { } coordinator)
                await coordinator.OpenPopup<OfflineGamePopup>();
            HapticManager.Haptic(HapticKind.Success);
        }
        finally
        {
            offlineButton.Interactable = true;
        }
    }

    /// <summary>Forgets that the player chose to stay offline, or connecting would only lead back here.</summary>
    static async Task GoOnline()
    {
        var connection = ServiceLocator.Get<ConnectionService>();
        connection.ClearOfflineModeReconnectSuppression();
        var data = ServiceLocator.Get<AllData>();
        // Set before the attempt, so that an Offline found after Connect must have been set since;
        // only then is the player told that it failed.
        data.SetConnectionState(ConnectionState.Online);
        await connection.Connect();
        if (data.connectionState == ConnectionState.Offline)
            TextCautionNotif.instance?.Show(LocalizationManager.Get("error.home_connection"), delayfactor: 1);
    }

    /// <summary>
    /// With no player in AllData a default record of level 1 stands in, so the profile holder is
    /// never handed null.
    /// </summary>
    public Task SetProfileDataFromCacheAsync()
    {
        playerInfo = ServiceLocator.Get<AllData>().thisPlayer ?? CreateDefaultPlayerInfo();
        return profileHolder.SetDataAsync(playerInfo);
    }

    /// <summary>The record of somebody whom no server has met yet.</summary>
    public static PlayerInfo CreateDefaultPlayerInfo() => new()
    {
        playerName = LocalizationManager.Get("common.player"),
        username = "",
        level = 1,
        current_avatar = 1,
        current_dice = 1,
        current_pawn = 1,
        current_banner = 1,
        current_frame = 1,
        current_logo = 1,
    };
}
