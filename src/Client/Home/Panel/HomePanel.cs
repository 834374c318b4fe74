/*
 * The field initialisers create the buttons, tiles and markers, and the constructor nests them and
 * hands the whole tree to the panel in one Add. Parts that not every player gets at once start
 * inactive, and nothing here activates them. DecoratePlayButtons has to run before that Add,
 * because the animation it returns is one of the children. Positions are worked out for a width of
 * 1080, with two rails of tiles beside a middle column.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>
/// The home screen of a connected player. This file is its layout; what the buttons do stands in HomePanel.Buttons.cs,
/// and how it is filled in HomePanel.Opening.cs.
/// </summary>
public sealed partial class HomePanel : Panel
{
    const float Margin = 36;
    /// <summary>
    /// Shared by the village, the middle column and the least width of the offer row, so a change
    /// moves all three together. On 1080 it leaves (1080 - 660) / 2 = 210 on either side.
    /// </summary>
    const float MiddleWidth = 660;

    public readonly TopBarDataElements topBarElements = new();
    public readonly ProfileHolder profileHolder = new() { Width = 600 };
    /// <summary>
    /// The constructor puts the profile and its markers inside, so that they form one thing to
    /// press.
    /// </summary>
    public readonly Pressable profileHolderButton = new Holder();

    public readonly IconButton gameTutorialButton = new("graduation-cap", Tone.White, 104);
    public readonly IconButton notificationButton = new("mailbox", Tone.White, 104);
    public readonly IconButton settingButton = new("gear", Tone.White, 104);

    public readonly FreeGiftTile FreeGiftButton = new();
    public readonly HomeTile dailyGiftButton = new("home.tile_daily", "calendar", HomeTile.Reward);
    public readonly HomeTile gamePassButtonHandler = new("home.tile_pass", "crown", HomeTile.Reward);
    public readonly HomeTile inviteRewardButtonHandler = new("home.tile_invite", "love-letter", HomeTile.Reward);
    public readonly HomeTile boosterButton = new("home.tile_booster", "rocket", HomeTile.Reward) { Active = false };

    public readonly HomeTile tournomentButton = new("home.tile_tournament", "trophy", HomeTile.Event) { Active = false };

    /// <summary>A pale cup that keeps the tournament's place while there is none.</summary>
    public readonly HomeTile moneyBasedTournamentButton = new("home.tile_tournament", "trophy", HomeTile.Event) { Active = !LocalizationManager.IsForeign, Icon = { Alpha = 0.4f }, Caption = { Color = Look.SoftInk } };

    public readonly HomeTile puzzleMinigameButton = new("home.tile_puzzle", "puzzle", HomeTile.Event) { Active = false };
    public readonly HomeTile challengesMinigameButton = new("home.tile_challenges", "bullseye", HomeTile.Event) { Active = false };
    public readonly HomeTile buildingMinigameButton = new("home.tile_building", "crane", HomeTile.Event) { Active = false };
    public readonly HomeTile iranTourismMinigameButton = new("home.tile_tourism", "luggage", HomeTile.Event) { Active = false };

    public readonly HomeTile storeDiscountButton = new("home.tile_discount", "label", HomeTile.Offer) { Active = false };
    public readonly AdsPlayButton adsPlayButton = new() { Active = false };

    /// <summary>
    /// The two play buttons are stacked by hand: the offline one stands at 270 and is 130 high,
    /// which ends at 400 and leaves 30 below this one at 430. A change to either height or y has to
    /// keep that sum.
    /// </summary>
    public readonly Button onlineGameButton = new("home.play_online", Tone.Green, size: ButtonSize.Large) { Active = false, Place = Place.BottomCenter(820, 190, y: 430) };
    public readonly Button offlineGameButton = new("home.offline_game", Tone.Gold) { Active = false, Place = Place.BottomCenter(660, 130, y: 270) };

    public readonly HomeDock.Entry shopButton = new("home.dock_shop", "shopping-bags");
    public readonly HomeDock.Entry friendButton = new("home.dock_friends", "handshake");
    public readonly HomeDock.Entry groupsButton = new("home.dock_clans", "shield");
    public readonly HomeDock.Entry leaderboardButton = new("home.dock_leaderboards", "gold-medal");

    public readonly HomeMarkers profileMarkers = new() { Place = Place.Fill(16, 26) };
    public readonly HomeMarkers inboxMarkers = new() { Place = Place.Fill(4) };
    public readonly HomeMarkers offlineMarkers = new() { Place = Place.Fill(8, -6, 8, 0) };

    /// <summary>
    /// Looked up while the panel is being constructed, so AllData has to be registered with the
    /// ServiceLocator before a HomePanel is created.
    /// </summary>
    readonly AllData allData = ServiceLocator.Get<AllData>();
    /// <summary>
    /// Typed as Row, but it has to be an OfferRow: a plain one would shrink to its offers, and
    /// centring them would have no effect in the scroll view.
    /// </summary>
    readonly Row discountPackagesContent = new OfferRow() { Gap = 20, Along = Align.Center };
    /// <summary>
    /// Grows into the height that the offers and the logo leave over in the middle column.
    /// </summary>
    readonly Village village = new(MiddleWidth) { Grow = 1 };
    readonly HomeButtonsAnimation motions;

    public HomePanel()
    {
        profileHolderButton.Add(profileHolder, profileMarkers);
        notificationButton.Add(inboxMarkers);
        // Index 0 puts the sky ahead of the children the village already has, so that it lies
        // behind them.
        village.Insert(0, new VillageSky());
        discountPackagesContent.Add(storeDiscountButton, adsPlayButton);
        // Also adds the pictures to both play buttons, so it is called once only; a second call
        // would add them twice.
        motions = DecoratePlayButtons();
        // The spacer takes the free width, which keeps the profile at the start and the three icon
        // buttons at the end.
        var people = new Row { Gap = 18, Children = [profileHolderButton, new Spacer(), gameTutorialButton, notificationButton, settingButton] };
        // The order is from back to front: the background has to stay first, or it would cover
        // what comes before it.
        Add(
            new Background(Background.Home),
            new Column { Place = Place.Top(268, Margin, y: Margin), Gap = 24, Children = [topBarElements, people] },
            new Column
            {
                Place = Place.Fill((1080 - MiddleWidth) / 2, 340, (1080 - MiddleWidth) / 2, 670),
                Gap = 30,
                Children = [new ScrollView { Sideways = true, Height = HomeTile.RailSize, Children = [discountPackagesContent] }, new GameLogo { Width = 540, Height = 170 }, village],
            },
            Rail(Place.TopStart, FreeGiftButton, dailyGiftButton, gamePassButtonHandler, inviteRewardButtonHandler, boosterButton),
            Rail(Place.TopEnd, tournomentButton, moneyBasedTournamentButton, puzzleMinigameButton, challengesMinigameButton, buildingMinigameButton, iranTourismMinigameButton),
            onlineGameButton,
            offlineGameButton,
            new HomeDock(shopButton, friendButton, groupsButton, leaderboardButton) { Place = Place.Bottom(HomeDock.DockHeight) },
            motions,
            permissionCtrl);
    }

    public override bool IsHome => true;

    /// <summary>
    /// Only the village moves when the panel opens; the rest is simply there.
    /// </summary>
    protected override void PlayOpenAnimation() => village.Arrive();

    /// <summary>
    /// The side is the method that picks the corner, TopStart or TopEnd, so both rails get the same
    /// size and distances. Their 340 from the top matches the top of the middle column, and the two
    /// should change together.
    /// </summary>
    static Column Rail(Func<float, float, float, float, Place> side, params HomeTile[] tiles) =>
        new() { Place = side(HomeTile.RailSize, 910, Margin, 340), Gap = 40, Children = tiles };

    /// <summary>
    /// Returns an animation over three of the pictures, the two wifi signs and the exclamation
    /// mark. The die and the robot are added to the buttons but not handed to it.
    /// </summary>
    HomeButtonsAnimation DecoratePlayButtons()
    {
        // Anchored at 0 a picture hangs on the start edge with a positive x, at 1 on the end edge
        // with a negative one. Here 112 is mirrored by the die's -112.
        var onlineWifi = new Image("icon-wifi") { Tint = Color.White.Fade(0.85f), Floats = true, Place = Place.Anchored(0, 0.5f, 92, 92, x: 112, y: -4) };
        var offlineWifi = new Image("icon-wifi-off") { Tint = Tone.Gold.Text.Fade(0.7f), Floats = true, Place = Place.Anchored(0, 0.5f, 60, 60, x: 80, y: -4) };
        var exclamation = new Image("exclamation") { Floats = true, Place = Place.Anchored(0, 0.5f, 40, 40, x: 122, y: -6) };
        onlineGameButton.Add(onlineWifi, new Image("die") { Floats = true, Place = Place.Anchored(1, 0.5f, 116, 116, x: -112, y: -4) });
        offlineGameButton.Add(offlineWifi, exclamation, new Image("robot") { Floats = true, Place = Place.Anchored(1, 0.5f, 74, 74, x: -88, y: -2) }, offlineMarkers);
        return new HomeButtonsAnimation(onlineWifi, offlineWifi, exclamation);
    }

    sealed class Holder : Pressable;

    /// <summary>Never shorter than its view, so that a few offers stand in the middle.</summary>
    sealed class OfferRow : Row
    {
        /// <summary>
        /// Max works on each component: offers of 400 by 150 measure 660 by 150, while 900 by 150
        /// stays as it is and can be scrolled. The 0 leaves the height alone.
        /// </summary>
        protected override Vector2 MeasureChildren(Vector2 room) => Vector2.Max(base.MeasureChildren(room), new Vector2(MiddleWidth, 0));
    }
}
