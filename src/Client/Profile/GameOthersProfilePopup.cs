/*
 * Shows a player's name, avatar and three numbers on a sheet. The constructor makes the empty
 * sheet with its close button, and SetData, or SetBotData for a bot, adds the content.
 */
namespace Brelta.Client;

/// <summary>Who somebody at the table is.</summary>
public sealed class GameOthersProfilePopup : Popup
{
    readonly Sheet sheet = new(null, Look.Teal) { Width = 800, Across = Align.Center };

    public GameOthersProfilePopup()
    {
        closeButton = sheet.AddCloseButton();
        Body = sheet;
    }

    /// <summary>
    /// Meant for one call per popup: it adds the avatar and the rows to the sheet and takes none
    /// away, so a second call would put another set below the first.
    /// </summary>
    public void SetData(PlayerInfo player)
    {
        sheet.Title.SetPlayerText(player.playerName);
        var avatar = sheet.Add(new GameAvatarHolder(260) { OpensProfile = false, Level = player.level > 0 ? player.level : null });
        avatar.SetInfo(new GamePlayerInfo { playerInfo = player });
        sheet.Add(Line("trophy", "profile.cups", player.cup));
        sheet.Add(Line("die", "profile.games_played", player.gamesPlayed));
        sheet.Add(Line("crown", "profile.games_won", player.gamesWon));
    }

    /// <summary>Bots are known on this device only.</summary>
    public void SetBotData(PlayerInfo bot) => SetData(bot);

    static RowCard Line(string picture, string key, int number) =>
        new(new Image(picture) { Width = 56, Height = 56 }, new TextPrefab(key) { Grow = 1 }, new Counter { Value = number, Weight = Weight.Bold, Color = Look.Price }) { Width = 640 };
}
