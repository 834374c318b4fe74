/*
 * Shows one kind of floor as a button with a title, a stack of pictures and a price. The kind is
 * fixed at construction, while SetData can be called again whenever the option, the floor count or
 * the player's means change. Whether the floor can be had only sets the colours and CanAfford: a
 * press reaches the callback in either case, and the callback has to decide what to do.
 */
namespace Brelta.Client;

/// <summary>One kind of floor with its price. It is grey while it can't be had, and answers all the same.</summary>
public sealed class BuildingFloorOptionView : Button
{
    readonly TextPrefab titleText = new(fontSize: Look.Small) { Weight = Weight.Bold, Align = TextAlign.Center, MinFontSize = 22 };
    readonly Counter tessikCostText = new() { FontSize = 42, Weight = Weight.Bold };
    readonly Column optionImage = new() { Height = 96, Along = Align.Center, Across = Align.Center };

    public BuildingFloorOptionView(BuildingFloorOptionKind kind) : base(null, Tone.Grey)
    {
        OptionKind = kind;
        Width = 0;
        Height = 232;
        Grow = 1;
        var price = new Row { Along = Align.Center, Gap = 12, Children = [new Image("banknote") { Width = 52, Height = 52 }, tessikCostText] };
        Add(new Column { Padding = new Edges(14, 0), Along = Align.Center, Gap = 2, Children = [titleText, optionImage, price] });
    }

    public BuildingFloorOptionKind OptionKind { get; }

    public bool CanAfford { get; private set; }

    /// <param name="floors">How many it builds now: fewer than usual just below the roof.</param>
    public void SetData(BuildingFloorOptionData option, int floors, bool canAfford, Action<BuildingFloorOptionData> onSelected)
    {
        CanAfford = canAfford;
        // Replaced and not added to, so a press reports only the latest option.
        Pressed = () => onSelected(option);
        titleText.SetText(option.LocalizedTitle is { Length: > 0 } title ? title : BuildingPopupUtils.GetDefaultTitle(OptionKind));
        tessikCostText.Value = Math.Max(0, option.tessik_cost);

        var tone = canAfford ? Tone.Green : Tone.Grey;
        Recolor(tone);
        titleText.Color = tone.Text;
        titleText.Shadow = tone.Edge;
        tessikCostText.Color = tone.Text;
        tessikCostText.Shadow = tone.Edge;
        ShowFloors(Math.Min(floors, 3));
    }

    /// <summary>As many as it builds, one on the other.</summary>
    void ShowFloors(int count)
    {
        // The picture depends on the kind alone, which doesn't change, so an equal count leaves
        // nothing to rebuild.
        if (optionImage.Children.Count == count)
            return;
        optionImage.DestroyChildren();
        var picture = FloorPictures.Of(OptionKind, SlotRole.Middle);
        // Keeps the stack within the 96 of its column: one floor is 54 high, two are 45 each,
        // three are 30 each.
        var height = Math.Min(54, 90f / count);
        for (var floor = 0; floor < count; floor++)
            optionImage.Add(new Image { Picture = picture, Height = height, Width = height * FloorPictures.Width / FloorPictures.Height });
    }
}
