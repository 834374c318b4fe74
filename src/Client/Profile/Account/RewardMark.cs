namespace Brelta.Client;

/// <summary>A small golden tag with the coins or gems that something brings.</summary>
public sealed class RewardMark : Row
{
    readonly Image currency = new();
    readonly Counter amount = new() { Weight = Weight.Bold, Color = Tone.Gold.Text, Prefix = "+" };

    public RewardMark(float height = 52)
    {
        Height = height;
        Gap = height * 0.14f;
        Along = Align.Center;
        Padding = new Edges(height * 0.25f, 0, height * 0.35f, 0);
        currency.Width = height * 0.7f;
        currency.Height = height * 0.7f;
        amount.FontSize = height * 0.54f;
        Add(currency, amount);
    }

    public RewardMark Show(GameValueConfig.RewardAndCosts prize)
    {
        currency.Picture = Host.Content.Picture(prize.rewardAndCostsType == GameValueConfig.RewardAndCostsType.Gem ? "gem" : "coin");
        amount.Value = prize.value;
        Active = true;
        return this;
    }

    protected override void Draw(Painter painter)
    {
        painter.Fill(Area, Color.Mix(Look.Gold, Color.White, 0.6f), Size.Y / 2);
        painter.Outline(Area, Look.Gold, 4, Size.Y / 2);
    }
}
