/*
 * Draws one reason as a card with a picture, a text and a check mark. A card knows nothing of the
 * others: the form sets IsOn on all of them at each choice, which keeps a single one lit.
 */
namespace Brelta.Client;

/// <summary>One reason for a report, of which one is chosen.</summary>
public sealed class ReportReasonBinding : RowCard
{
    public readonly PlayerReportType reportType;
    readonly Image mark = new("icon-check-circle") { Width = 56, Height = 56 };

    public ReportReasonBinding(PlayerReportType reportType, string picture, string key)
    {
        this.reportType = reportType;
        Height = 108;
        Line.Add(new Image(picture) { Width = 64, Height = 64 }, new TextPrefab(key) { Grow = 1 }, mark);
    }

    public bool IsOn
    {
        get;
        set
        {
            field = value;
            mark.Tint = value ? Look.Red : Look.Hollow;
            // The outline is painted in Draw, which reads IsOn, so the card has to be painted
            // again.
            Redraw();
        }
    }

    protected override void Draw(Painter painter)
    {
        base.Draw(painter);
        if (IsOn)
            painter.Outline(Area, Look.Red, 6, Look.RowRadius);
    }
}
