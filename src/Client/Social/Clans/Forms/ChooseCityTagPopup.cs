/*
 * Lists the city tags in two columns and hands the pressed one to the form given through
 * Initialize, which must be called before a choice can reach it.
 */
namespace Brelta.Client;

/// <summary>The cities that a clan can name as its own.</summary>
public sealed class ChooseCityTagPopup : Popup
{
    GroupFormPopup? groupPopop;

    public ChooseCityTagPopup()
    {
        var cities = ServiceLocator.Get<StaticData>();
        var list = new ScrollList<string>(tag => new CityTagHolder(tag, cities.GetCityTagDisplay(tag)) { Pressed = () => Choose(tag) })
        {
            Height = 1000,
            Columns = 2,
            Gap = 18,
            Padding = new Edges(8, 8, 8, 20),
            Items = [.. cities.IranCapitals.Keys],
        };
        var sheet = new Sheet("clan.choose_city", Look.Green, "world-map") { Width = 900, Children = [list] };
        closeButton = sheet.AddCloseButton();
        Body = sheet;
    }

    public void Initialize(GroupFormPopup form) => groupPopop = form;

    void Choose(string tag)
    {
        // If the form is no longer live, the choice is dropped and the popup still closes.
        groupPopop.Live()?.SetCityTag(tag);
        ClosePopup();
    }
}
