namespace Brelta.Client;

/// <summary>The wheel's button, which slides towards the wheel for as long as that turns.</summary>
public sealed class SpinButton() : Button("wheel.spin", Tone.Green, size: ButtonSize.Large)
{
    const float Way = 30;
    const double SlideSeconds = 0.7;

    public void MoveButton(bool isSpinning) => this.MoveTo(new(0, isSpinning ? -Way : 0), SlideSeconds);
}
