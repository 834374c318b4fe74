/*
 * Builds the frame that player profiles share: a scroll view holding header, ids, statistics,
 * honours, events and equipped cosmetics, with a footer beside it and a spinner over both. The
 * constructor assembles everything and leaves the content hidden behind the spinner until
 * SetProfileScrollBodyVisible(true) swaps them. A derived class adds its own buttons to header and
 * footer after this constructor has run, and overrides OnFilled for work of its own.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>Everything that is known of one player. Those who derive from it say of whom, and put their buttons at its foot.</summary>
public abstract partial class ProfilePopup : Popup
{
    public readonly ProfileHolder profileHolder = new(upright: true);
    public readonly IDHolder idHolder = new();
    public readonly GroupData groupData = new() { Active = false };
    public readonly ProfileStatistics statistics = new();
    public readonly ProfileHonours honours = new() { Active = false };
    public readonly ProfileEvents events = new();
    public readonly ProfileGlobalRankBadge globalRankBadge = new() { Floats = true, Place = Place.TopStart(250, 72, 20, 20) };
    public readonly ScrollView profileBodyScroll = new() { Grow = 1 };

    protected readonly AllData allData = ServiceLocator.Get<AllData>();
    protected readonly ProfileCosmeticItem[] cosmeticDataList = [new(CosmeticItemKind.dices), new(CosmeticItemKind.pawns), new(CosmeticItemKind.boards)];

    /// <summary>The stage on which the player stands.</summary>
    protected readonly Column header = new Stage { Across = Align.Center, Gap = 20, Padding = new Edges(24, 56, 24, 28) };

    /// <summary>Stays in sight while the rest scrolls.</summary>
    protected readonly Column footer = new() { Gap = 16 };

    /// <summary>
    /// Null as long as no record has been taken in, so code that reads it has to allow for that.
    /// </summary>
    protected PlayerInfo? player;
    readonly XPHolder xpHolder = new() { Width = 460 };
    readonly LoadingSpinner spinner = new() { Floats = true, Place = Place.Center(260, 320) };

    protected ProfilePopup(string title)
    {
        header.Add(profileHolder, xpHolder, globalRankBadge);
        profileBodyScroll.Add(new Column
        {
            Gap = 16,
            Children =
            [
                header, idHolder, groupData, statistics, honours, events,
                new ProfileHeading("profile.equipped"), new Grid { Columns = 3, Gap = 16, Children = cosmeticDataList },
            ],
        });
        // The footer is a sibling of the scroll view and not its child, which is what keeps it in
        // place.
        var sheet = new Sheet(title, Look.Teal) { Width = 1000, Height = 1780, Padding = new Edges(36, 156, 36, 32), Children = [profileBodyScroll, footer, spinner] };
        closeButton = sheet.AddCloseButton();
        Body = sheet;
        SetProfileScrollBodyVisible(false);
    }

    protected static ClientCoordinator? Coordinator => ClientCoordinator.Instance;

    /// <summary>
    /// Finds "bot" anywhere in the id and in any case, so "Bot_12" counts. A null id gives false,
    /// because null == true is false.
    /// </summary>
    public static bool IsBotUserId(string? userId) => userId?.Contains("bot", StringComparison.OrdinalIgnoreCase) == true;

    /// <summary>
    /// Gives null when there is no coordinator, so callers test the result before they use it.
    /// </summary>
    protected static async Task<T?> Open<T>() where T : Popup => Coordinator is { } coordinator ? await coordinator.OpenPopup<T>() : null;

    protected virtual void OnFilled() { }

    void SetProfileScrollBodyVisible(bool visible)
    {
        // The three are switched together, so that the spinner is never seen along with the
        // content or the footer.
        profileBodyScroll.Active = visible;
        spinner.Active = !visible;
        footer.Active = visible;
    }

    sealed class Stage : Column
    {
        static readonly Pattern stars = new(new Vector2(StarPattern.Size), StarPattern.Draw);

        protected override void Draw(Painter painter)
        {
            // The clip comes first so that both fills are cut to the rounded card, and the stars
            // go over the background. EndClip has to close it.
            painter.Clip(Area, Look.CardRadius);
            painter.Fill(Area, Background.Home);
            painter.Fill(Area, stars);
            painter.EndClip();
        }
    }
}
