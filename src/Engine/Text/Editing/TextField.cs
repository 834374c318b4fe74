using System.Numerics;

namespace Brelta.Engine;

/// <summary>
/// A text that the player writes, in one line or several. It draws the text, the caret and the selection, and no frame
/// around them: that belongs to whatever it stands in.
/// </summary>
public partial class TextField : Node
{
    readonly EditedText edited = new();
    string before = "";

    public TextField()
    {
        Blocks = true;
        // Clear of the caret, which a Persian word would take for its first letter.
        Placeholder = Add(new Label { Place = Place.Fill(3 * CaretWidth, 0) });
        Refresh();
    }

    /// <summary>Seen as long as nothing is written. Its size, weight and sides follow the field.</summary>
    public Label Placeholder { get; }

    public string Text
    {
        get => edited.Text;
        set
        {
            if (Text == value)
                return;
            Write(value);
            Changed?.Invoke(Text);
        }
    }

    /// <summary>Puts another text into the field without telling those who listen to <see cref="Changed"/>.</summary>
    /// <param name="caret">Where the player goes on writing; null for the same place as before.</param>
    public void Write(string text, int? caret = null)
    {
        if (Text == text)
            return;
        edited.Write(text);
        if (caret is not null)
            edited.MoveTo(caret.Value);
        Refresh();
    }

    /// <summary>The selected part of the text, from the first character to the one after it; both the same where only the caret stands.</summary>
    public (int Start, int End) Selection => (edited.Start, edited.End);

    /// <summary>After every change, with the new text.</summary>
    public event Action<string>? Changed;

    /// <summary>The player confirmed the text or left the field. The back key takes back what was written.</summary>
    public event Action<string>? Ended;

    /// <summary>Asked before each typed character with the text, the place in it and the character. The answer is written in its stead; a null character refuses it.</summary>
    public Func<string, int, char, char>? Validate { get; set; }

    /// <summary>The most characters a player can write.</summary>
    public int? MaxLength { get; set; }

    public bool Multiline { get; set { field = value; Refresh(); } }

    /// <summary>Whether it can be written in.</summary>
    public bool Enabled
    {
        get;
        set
        {
            field = value;
            if (!value && HasFocus)
                Host.Input.Focus = null;
        }
    } = true;

    public float FontSize { get; set { field = value; Refresh(); } } = 38;

    public Weight Weight { get; set { field = value; Refresh(); } }

    public TextAlign Align { get; set { field = value; Refresh(); } }

    public Color Color { get; set { field = value; Redraw(); } } = Color.Black;

    public Color SelectionColor { get; set { field = value; Redraw(); } } = new(63, 140, 255, 90);

    public bool HasFocus { get; private set; }

    /// <summary>Lets the player write here.</summary>
    public void Focus()
    {
        if (Enabled)
            Host.Input.Focus = this;
    }

    /// <summary>What is written next takes the place of the whole text.</summary>
    public void SelectAll()
    {
        edited.MoveTo(0);
        MoveToLineEnd(Text.Length, select: true);
        Redraw();
    }

    protected override void OnFocused(bool hasFocus)
    {
        HasFocus = hasFocus;
        Compose("", 0);
        if (hasFocus)
        {
            before = Text;
            Host.StartTyping(ScreenRect);
            BlinkAnew();
        }
        else
        {
            Host.StopTyping();
            blinking?.Cancel();
            Ended?.Invoke(Text);
        }

        Refresh();
    }

    protected override void OnDisabled()
    {
        if (HasFocus)
            Host.Input.Focus = null;
    }
}
