namespace Brelta.Client;

/// <summary>What players get for nothing every day. The server gives it; without one there is only the time until the next day.</summary>
public sealed partial class FreeGiftPopup : Popup
{
    public FreeGiftPopup()
    {
        var time = new TextPrefab(fontSize: Look.Title) { Weight = Weight.Bold, Color = Look.Price, Align = TextAlign.Center };
        var sheet = new Sheet("gift.title", Look.Green, "gift")
        {
            Width = 900,
            Children =
            [
                new TextPrefab("gift.need_server") { Wrap = true, Align = TextAlign.Center },
                new TextPrefab("gift.next_day", Look.Small) { Color = Look.SoftInk, Align = TextAlign.Center },
                time,
                new DailyTimer { timeText1 = time, Floats = true },
            ],
        };
        closeButton = sheet.AddCloseButton();
        Body = sheet;
    }
}
