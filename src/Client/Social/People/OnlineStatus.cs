/*
 * Shows a presence as a small light with a word beside it. Of folds two flags into one state,
 * SetStatus finds the word for it, and SetStatusLight changes light, word and colour together. The
 * state is kept in the light alone, and Status reads it from there.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>Whether somebody is there. The three lights differ in shape too: a dot, a hollow ring and a die.</summary>
public sealed class OnlineStatus : Row
{
    readonly Light lightImage = new() { Width = 30, Height = 30 };
    readonly TextPrefab onlineStatusText = new(fontSize: Look.Small) { Weight = Weight.Bold };
    readonly bool onDark;

    public OnlineStatus(bool onDark = false)
    {
        this.onDark = onDark;
        Gap = 10;
        Add(lightImage, onlineStatusText);
    }

    public OnlineStatusEnum Status => lightImage.Status;

    /// <summary>Who is not online is offline, whatever else is said of them.</summary>
    public static OnlineStatusEnum Of(bool isOnline, bool isInGame) =>
        !isOnline ? OnlineStatusEnum.Offline
        : isInGame ? OnlineStatusEnum.InGame
        : OnlineStatusEnum.Online;

    public void SetStatus(OnlineStatusEnum status) =>
        SetStatusLight(status, LocalizationManager.Get(status switch { OnlineStatusEnum.Online => "app.online", OnlineStatusEnum.InGame => "app.game", _ => "app.offline" }));

    public void SetStatusLight(OnlineStatusEnum status, string text)
    {
        // A number outside the enum, such as 7, leaves light, word and colour as they were.
        if (!Enum.IsDefined(status))
            return;
        lightImage.Status = status;
        onlineStatusText.SetText(text);
        onlineStatusText.Color = onDark ? Look.Cream : status switch { OnlineStatusEnum.Online => Look.DarkGreen, OnlineStatusEnum.InGame => Look.Price, _ => Look.SoftInk };
    }

    sealed class Light : Node
    {
        /// <summary>
        /// Without the initial value a new light would start as Online, which is the enum's zero.
        /// Setting it asks for a redraw, even with the same state.
        /// </summary>
        public OnlineStatusEnum Status { get; set { field = value; Redraw(); } } = OnlineStatusEnum.Offline;

        protected override void Draw(Painter painter)
        {
            // At 30 by 30 the middle is (15, 15), so the online dot has a radius of 11 inside a
            // faint disc of 15.
            var middle = Size / 2;
            switch (Status)
            {
                case OnlineStatusEnum.Online:
                    painter.Circle(middle, middle.X, Look.Green.Fade(0.3f));
                    painter.Circle(middle, middle.X - 4, Tone.Green.Body);
                    break;
                case OnlineStatusEnum.InGame:
                    painter.Fill(Area, new Brush(Look.Gold, Look.DarkGold), 8);
                    // A Vector2 made from one number has it as both X and Y, so the pips run
                    // diagonally: (8, 8), (15, 15) and (22, 22).
                    for (var pip = -1; pip <= 1; pip++)
                        painter.Circle(middle + new Vector2(7 * pip), 3.2f, Color.White);
                    break;
                default:
                    painter.Ring(middle, middle.X - 3, Look.Grey, 5);
                    break;
            }
        }
    }
}
