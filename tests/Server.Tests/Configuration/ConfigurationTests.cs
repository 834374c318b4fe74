/*
 * Checks the server's configuration as a game sees it: the built-in values, files edited by an
 * operator, test variants and the Tehran calendar. Except for the calendar test, which calls
 * Tehran directly, a client from the simulated World asks and the replies are compared. Values
 * that exist on both sides are taken from the client's own classes, so a change on one side alone
 * makes a test fail.
 */
using System.Reflection;
using Brelta.Client;

namespace Brelta.Server.Tests;

public sealed class ConfigurationTests : IDisposable
{
    readonly World world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void TheServerAgreesWithTheGameThatItComesWith()
    {
        var sara = world.NewClient();
        JsonNode Blob(string key) => sara.Call("get_game_config_blob", new { key, region = "fa" });
        var own = new GameValueConfig();
        Assert.Equal(StackwellRuntime.FallbackGameplayVersionCode, (int)Blob("gameInfo")["myket"]!["version"]!);
        Assert.Equal(own.gameEntry.value, (int)Blob("Statics")["gameEntry"]!["Online4Player"]!);
        Assert.Equal(own.gameReward.value, (int)Blob("Statics")["gameRewards"]!["Online4Player"]!["1"]!["coin"]!);
        // Distinct comes before Count, so a name listed twice would lower the 60.
        Assert.Equal(60, sara.Call("get_bot_name_list")["names"]!.AsArray().Select(name => (string?)name).Distinct().Count());
    }

    [Fact]
    public void AnOperatorCanSetEveryKeyThatTheGamesRead()
    {
        // Writes the record as the wire would and repeats the value of a field under each of its
        // aliases, so that the older or other spellings are tried as well. GetFields finds public
        // fields but no properties, so an anonymous record adds no aliases.
        static JsonObject KeysOf(object record)
        {
            var keys = JsonNode.Parse(Wire.Write(record))!.AsObject();
            foreach (var field in record.GetType().GetFields())
            {
                // A JsonNode can have just one parent, so the value must be cloned before it is
                // attached a second time.
                foreach (var alias in field.GetCustomAttribute<AliasAttribute>()?.Keys ?? [])
                    keys[alias] = keys[field.Name]?.DeepClone();
            }

            return keys;
        }

        var sara = world.NewClient();
        foreach (var (file, record, call, payload) in new (string, object, string, object)[]
        {
            ("game-info", new GameInfo { myket = new(), scheduled_push_notifications = [new()] }, "get_game_config_blob", new { key = "gameInfo" }),
            ("boosters", new { pack = new StoreItemData() }, "get_shop_items", new { category = "booster" }),
            ("donations", new DonationConfigDto { types = [new() { id = "reroll" }] }, "get_donation_config", new { }),
            ("collections", new { collections = new[] { new { collectionId = 1, name = "", englishTitle = "", localization_key = "" } } }, "get_collections_storage", new { }),
            ("ad", new AdsStorage { imageUrl = "ad.png", iconUrl = "ad.png", redirectUrl = "ad.png" }, "get_adplay", new { }),
        })
        {
            var keys = KeysOf(record);
            // The file is emptied first, so the server has to answer from exactly the keys that
            // the record yields.
            world.Server.Content.Edit(file, content =>
            {
                content.Clear();
                foreach (var (key, value) in keys)
                    content[key] = value?.DeepClone();
            });
            Assert.NotEmpty(sara.Call(call, payload).AsObject());
        }
    }

    [Fact]
    public void AVariantSticksUnlessAnotherIsForced()
    {
        var sara = world.NewClient();
        // Gives the status, the variant in the reply and the variant that the configuration blob
        // then shows, so "STICKY B B" means that the request for A was declined and both places
        // still say B.
        string Tell(string details, bool force)
        {
            var reply = sara.Call("update_user_ab_test", new { key = "rewards_v1", force, value = new { details } });
            return $"{reply["status"]} {reply["variant"]} {sara.Call("get_game_config_blob", new { key = "gameInfo" })["ab"]!["rewards_v1"]}";
        }

        // The elements are evaluated from left to right and build on each other: the second call
        // can be sticky just because the first one chose B.
        Assert.Equal(["APPLIED B B", "STICKY B B", "APPLIED A A"], [Tell("B", force: false), Tell("A", force: false), Tell("A", force: true)]);
    }

    [Fact]
    public void DaysWeeksAndMonthsTurnAtMidnightInTehran()
    {
        // 20:29:59 UTC is 23:59:59 in Tehran, at UTC+3:30. One second later 1 Farvardin 1406
        // begins, so day, month and year turn together.
        var lastMoment = new DateTimeOffset(2027, 3, 20, 20, 29, 59, TimeSpan.Zero);
        var eve = Tehran.DayOf(lastMoment);
        var newYear = Tehran.DayOf(lastMoment.AddSeconds(1));
        Assert.Equal("1405-12", Tehran.MonthKey(eve));
        Assert.Equal("1406-01", Tehran.MonthKey(newYear));
        Assert.Equal(lastMoment.AddSeconds(1), Tehran.StartOf(Tehran.FirstOfNextMonth(eve)));
        // The eve is a Saturday, on which the Iranian week begins. The new year's day is a Sunday,
        // and five days later it is Friday, the last day of that same week.
        Assert.Equal(eve, Tehran.FirstOfWeek(newYear.AddDays(5)));
    }
}
