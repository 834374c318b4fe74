/*
 * Sets an optional icon and a text field side by side and paints the ground and border around
 * both, repainting when focus moves so that the border shows whether the field has it.
 */
namespace Brelta.Client;

/// <summary>The frame around a text that the player writes: <c>new FieldFrame(name, "icon-pencil")</c></summary>
public sealed class FieldFrame : Row
{
    readonly TextField field;

    public FieldFrame(TextField field, string? icon = null)
    {
        this.field = field;
        Height = 104;
        Gap = 16;
        Padding = new Edges(32, 12);
        if (icon is not null)
            Add(new Image(icon) { Width = 48, Height = 48, Tint = Look.SoftInk });
        field.Grow = 1;
        field.TakesFrame = true;
        field.Color = Look.Ink;
        field.Placeholder.Color = Look.SoftInk;
        Add(field);
    }

    /// <summary>
    /// The border depends on the field's focus, so a focus change must trigger a redraw; OnDisabled
    /// has to remove the same handler, or Input would keep calling a disabled frame.
    /// </summary>
    protected override void OnEnabled() => Host.Input.FocusChanged += Redraw;

    protected override void OnDisabled() => Host.Input.FocusChanged -= Redraw;

    protected override void Draw(Painter painter)
    {
        painter.Fill(Area, Color.White, Look.RowRadius);
        painter.Outline(Area, field.HasFocus ? Look.Blue : Look.Ink.Fade(0.25f), field.HasFocus ? 6 : 3, Look.RowRadius);
    }
}
