namespace Brelta.Client;

/// <summary>A seat is arrested. It goes to jail while the panel still shows why.</summary>
public sealed class JailPanel : GameUIPopup
{
    /// <summary>The part of the stay after which the pawn sets off.</summary>
    const float ArrestShare = 0.25f;

    readonly AnimationTileJailPanel animationTileJailPanel = new();
    Timer? arrest;
    Timer? end;

    public JailPanel() => Body = new Sheet("game.go_to_jail", Look.DarkBlue, "siren") { Width = 820, Padding = new Edges(0, 193, 0, 0), Children = [animationTileJailPanel] };

    /// <param name="stay">Seconds for which it is shown.</param>
    public void LandOnTile(Action payAction, float stay)
    {
        CancelTimers();
        Open();
        animationTileJailPanel.PlayJailAnimation();
        arrest = After(stay * ArrestShare, payAction, ClockKind.Real);
        end = After(stay, Close, ClockKind.Real);
    }

    void CancelTimers()
    {
        arrest?.Cancel();
        end?.Cancel();
    }

    /// <summary>Closes it without a further word: whoever does so early has sent the seat to jail, or has something else in mind for it.</summary>
    public override void Close()
    {
        CancelTimers();
        base.Close();
    }
}
