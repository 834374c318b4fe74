namespace Brelta.Client;

/// <summary>One thing to do with the account. It shows what doing it brings, and a tick once it is done.</summary>
public sealed class AccountEntry : Card
{
    public readonly TextPrefab label;
    public readonly RewardMark reward = new() { Floats = true, Active = false, Place = Place.TopEnd(150, 52, -4, -20) };
    readonly Image tick = new("check") { Floats = true, Active = false, Place = Place.TopEnd(52, 52, -4, -16) };

    public AccountEntry(string picture, string key)
    {
        Grow = 1;
        Height = 170;
        Padding = new Edges(12, 16, 12, 8);
        label = new TextPrefab(key, Look.Small) { Weight = Weight.Bold, Align = TextAlign.Center, MinFontSize = 22 };
        Add(new Column { Along = Align.Center, Across = Align.Center, Gap = 6, Children = [new Image(picture) { Width = 76, Height = 76 }, label] }, reward, tick);
    }

    public void Offer(string key, GameValueConfig.RewardAndCosts prize, Func<Task> flow)
    {
        label.SetLocalizedText(key);
        reward.Show(prize);
        tick.Active = false;
        PressedAsync = flow;
    }

    /// <param name="answer">The key of what a press says from now on.</param>
    public void ShowDone(string key, string answer)
    {
        label.SetLocalizedText(key);
        reward.Active = false;
        tick.Active = true;
        Pressed = () => Toast.Error(answer);
    }
}
