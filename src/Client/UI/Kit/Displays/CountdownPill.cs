/*
 * Puts a stopwatch picture and a running timer on a dark pill, with every size derived from the
 * height. At 68 the letters are 32.64 high and the picture 44.88, so another height keeps the
 * proportions.
 */
namespace Brelta.Client;

/// <summary>The time that is left, beside a clock. Start it with <c>pill.Timer.StartTimer(left)</c>.</summary>
public sealed class CountdownPill : Row
{
    public CountdownPill(float height = 68)
    {
        Height = height;
        Gap = height * 0.16f;
        Along = Align.Center;
        Padding = new Edges(height * 0.2f, 0, height * 0.4f, 0);
        Timer = new CountdownTimer { FontSize = height * 0.48f, Color = Color.White, Weight = Weight.Bold, Align = TextAlign.Center };
        Add(new Image("stopwatch") { Width = height * 0.66f, Height = height * 0.66f }, Timer);
    }

    public CountdownTimer Timer { get; }

    protected override void Draw(Painter painter) => painter.Fill(Area, Look.Night.Fade(0.85f), Size.Y / 2);
}
