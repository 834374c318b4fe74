/*
 * Stacks a picture of fixed size over a caption to make one tile of the level pass. Chest and Of
 * build tiles whose caption is known at once. PassLevelHolder uses the constructor without a title
 * for cosmetics and fills rewardTitle later, when the name has loaded.
 */
namespace Brelta.Client;

/// <summary>One reward of a level in the level pass: its picture and its name.</summary>
public sealed class PassItem : Column
{
    const float PictureSize = 96;

    /// <param name="face">Its picture.</param>
    public PassItem(Node face)
    {
        face.Width = PictureSize;
        face.Height = PictureSize;
        Across = Align.Center;
        Gap = 6;
        Add(face, rewardTitle);
    }

    /// <summary>
    /// The title is a localization key here, while PassLevelHolder sets a cosmetic's caption as
    /// ready text.
    /// </summary>
    public PassItem(Node face, string title) : this(face) => rewardTitle.SetLocalizedText(title);

    public TextPrefab rewardTitle { get; } = new(fontSize: Look.Small) { Weight = Weight.Bold, Align = TextAlign.Center, Wrap = true, MaxLines = 2, LineHeight = 1.2f, MinFontSize = 20 };

    public static PassItem Chest(bool isOpen) => new(new Safe(PictureSize) { IsOpen = isOpen }, "booster.level_up_chest");

    /// <summary>Null for a level that opens nothing.</summary>
    public static PassItem? Of(GameFeature feature) => feature switch
    {
        GameFeature.FriendGame => new(new Image("handshake"), "booster.invite_friends_game"),
        GameFeature.Clan => new(new Image("shield"), "booster.go_clans_section"),
        GameFeature.Event => new(new Image("trophy"), "booster.go_events"),
        GameFeature.OfflineGame => new(new Image("robot"), "offline.resume_title"),
        _ => null,
    };
}
