/*
 * Shows the building side game from joining to the finished tower. Open writes a progress record
 * on the server and then lets OpenByState choose the popup from it, so a page only names its
 * floors, its tessik and the hours until the chest opens. BuildingStyles uses the same popup as a
 * base for a sheet of floor pictures.
 */
using Brelta.Server;

namespace Brelta.Gallery;

static class BuildingPages
{
    /// <summary>
    /// One letter for each of twenty floors, from the first one built. Pages cut a shorter tower
    /// from the front, such as Tower[..5].
    /// </summary>
    const string Tower = "nffnsssnffsssnffnsss";

    [Page]
    static void BuildingJoin(Device game) => AtHome(game).Wait(SideGame.Building.OpenByState);

    [Page]
    static void BuildingSite(Device game) => Open(game, floors: "", tessik: 0);

    [Page]
    static void BuildingGame(Device game) => Open(game, Tower[..5], tessik: 1750, chestHours: 3);

    [Page(0)]
    static void BuildingDelivery(Device game)
    {
        game.Press(Open(game, Tower[..10], tessik: 2600).floorOptionViews[2]);
        // Stops in the middle of the delivery, once the carrier is active and its offset has
        // passed -90. While there is no carrier the pattern is simply false.
        game.World.PlayUntil(() => game.Find<BuildingCarrier>() is { Active: true, Offset.Y: > -90 });
    }

    [Page]
    static void BuildingComplete(Device game) => Open(game, Tower, tessik: 300, chestHours: 1);

    /// <summary>Every picture of a floor.</summary>
    [Page]
    static void BuildingStyles(Device game)
    {
        var towers = new Row { Along = Align.Center, Gap = 20, Place = Place.Center(1080, 500) };
        foreach (var kind in Enum.GetValues<BuildingFloorOptionKind>())
        {
            var tower = towers.Add(new Column());
            // Reversed, so that the first role ends up at the bottom of the column.
            foreach (var role in Enum.GetValues<SlotRole>().Reverse())
                tower.Add(new Image { Picture = FloorPictures.Of(kind, role), Width = FloorPictures.Width * 0.75f, Height = FloorPictures.HeightOf(role) * 0.75f });
        }

        Open(game, floors: "", tessik: 0).Add(new Background(Background.Match), towers);
    }

    static Device AtHome(Device game) => game.AfterFirstMatch().AtHome(me =>
    {
        me.Player.level = 12;
        me.Book("gallery", reward: Goods.Coins(2400));
    });

    /// <param name="floors">The first letter of each floor's option.</param>
    static BuildingGamePopup Open(Device game, string floors, int tessik, int chestHours = 0)
    {
        AtHome(game).World.Do(server =>
        {
            var building = server.Get<Building>();
            var progress = server.Accounts[game.UserId].Own<BuildingProgress>();
            // Progress belongs to a round, so it carries the id of the current one.
            progress.round = building.Round.Id;
            progress.tessik = tessik;
            // Zero hours make the chest due now; 3 puts it three hours ahead on the round's clock.
            progress.chestOpensAt = building.Round.Now.AddHours(chestHours).ToUnixTimeSeconds();
            // Each letter takes the first option whose key starts with it, and a letter without an
            // option throws. An empty string leaves the site without floors.
            progress.floors = [.. floors.Select(letter => building.Plan.options.First(option => option.option_key[0] == letter).option_key)];
        });
        game.Wait(SideGame.Building.OpenByState);
        game.Play(1.5);
        return game.Find<BuildingGamePopup>()!;
    }
}
