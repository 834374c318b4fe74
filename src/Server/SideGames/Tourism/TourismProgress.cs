namespace Brelta.Server;

[StoredAs("irantourism")]
public sealed class TourismProgress : SideGameProgress
{
    public List<string> completed = [];
}
