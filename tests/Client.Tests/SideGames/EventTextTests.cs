/*
 * Compares the numbers and days in the server's content with the English and Persian texts that
 * mention them. No world or device is needed: the plans are read from the content, and the texts
 * come either from the same data or from the client's localization. All number checks end in the
 * last AssertNames, which builds one pattern per language and expects the numbers in the order
 * given.
 */
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using Brelta.Server;

namespace Brelta.Client.Tests.SideGames;

/// <summary>The numbers and days of the weekly events, and those of some gifts, stand in texts, too. Whoever changes one has to change the other.</summary>
public sealed class EventTextTests
{
    /// <summary>How texts write some numbers out. All others stand there in digits.</summary>
    static readonly Dictionary<int, (string English, string Persian)> words = new()
    {
        [1] = ("a", "یه"),
        [2] = ("twice", "دو"),
        [3] = ("three", "سه"),
        [5] = ("five", "پنج"),
        [20] = ("twenty", "بیست"),
    };

    /// <summary>
    /// Indexed by DayOfWeek, so Sunday has to come first. Tuesday contains a zero-width non-joiner,
    /// without which the exact comparison with the texts would fail.
    /// </summary>
    static readonly string[] persianDays = ["یکشنبه", "دوشنبه", "سه\u200Cشنبه", "چهارشنبه", "پنجشنبه", "جمعه", "شنبه"];

    readonly PuzzlePlan puzzle = Read<PuzzlePlan>("puzzle");
    readonly ChallengesPlan challenges = Read<ChallengesPlan>("challenge");
    readonly TourismPlan tourism = Read<TourismPlan>("irantourism");
    readonly BuildingPlan building = Read<BuildingPlan>("building");
    readonly TournamentPlan tournament = Read<TournamentPlan>("tournament");

    static T Read<T>(string name) where T : EventPlan => new ServerContent().Read<T>("side-games", name);

    [Fact]
    public void EveryTextNamesTheNumbersThatCount()
    {
        // The arguments follow the order in which the text names the numbers. Rewording a text so
        // that two of them change places means changing the order here, too.
        AssertNames(puzzle.wire, "description", puzzle.piecesForAMatch, puzzle.piecesForAWin, puzzle.milestones[0], puzzle.rewards.Length);
        AssertNames(challenges.wire, "description", challenges.rewards.Length);
        AssertNames(tourism.wire, "description", tourism.ticketsPerCity);
        AssertNames(building.wire, "description", building.milestones[^1], building.rewards.Length);
        AssertNames(tournament.wire, "main_panel_description", tournament.prizes.Length, tournament.lotteryWinners);
        // A mission is turned back into JSON so that its two descriptions can be looked up by key
        // like those of a plan.
        Assert.All(challenges.missions, mission => AssertNames(ServerJson.Tree(mission), "description", mission.target));

        AssertNames("guide.puzzle.3", puzzle.milestones[0]);
        AssertNames("guide.challenges.3", challenges.rewards.Length);
        AssertNames("guide.tournament.2", tournament.prizes.Length);
        AssertNames("tournament.certain_prizes", tournament.prizes.Length);

        foreach (var gift in new ServerContent().Read<JsonArray>("friend-gifts"))
        {
            var reward = gift!["rewards"]!;
            // Coins come first, then gems, then the timed gifts in the order of the file, and the
            // description has to keep to that order.
            AssertNames(gift.AsObject(), "description", [(int)reward["coinCount"]!, (int)reward["gemCount"]!, .. reward["realTimeGifts"]!.AsObject().Select(thing => (int)thing.Value!)]);
        }
        string[] boosters = ["booster.2_hour_booster", "booster.4_hour_booster", "booster.8_hour_booster"];
        // Key and booster are paired by position, not by name, so the content has to list the
        // boosters in the same order as the keys. Zip stops at the shorter list.
        foreach (var (key, booster) in boosters.Zip(new ServerContent().Read<JsonObject>("boosters").Select(booster => booster.Value!)))
            AssertNames(key, (int)booster["durationHours"]!);
    }

    [Fact]
    public void EveryEventNamesItsMilestones()
    {
        foreach (var plan in new EventPlan[] { challenges, tourism, building })
        {
            // The last floor is called the roof.
            foreach (var (index, milestone) in plan.milestones.SkipLast(plan == building ? 1 : 0).Index())
                AssertNames((string)plan.wire["milestone_labels_en"]![index]!, (string)plan.wire["milestone_labels_fa"]![index]!, milestone);
        }
    }

    [Fact]
    public void EveryEventAndEveryShortOfferNamesItsDays()
    {
        foreach (var plan in new EventPlan[] { puzzle, challenges, tourism, building, tournament })
        {
            // Any date will do, as only the length of the round and its weekdays are used.
            var round = Round.At(DateTimeOffset.UnixEpoch, "", plan.startsOn);
            // The deadline is the end of the last day, hence the minus one. A round of three days
            // from Saturday gives (6 + 3 - 1) % 7 = 1, which is Monday.
            var lastDay = (DayOfWeek)(((int)plan.startsOn + (round.Deadline - round.Start).Days - 1) % 7);
            var key = plan == tournament ? "date_title" : "dateTimeString";
            // The tournament is only held in Iran.
            Assert.Equal($"{plan.startsOn} to {lastDay}{(plan == tournament ? "" : " (Tehran time)")}", (string?)plan.wire[$"{key}_en"]);
            Assert.Equal($"از {persianDays[(int)plan.startsOn]} تا {persianDays[(int)lastDay]}", (string?)plan.wire[$"{key}_fa"]);
        }

        // Offers that run all week need no days in their text. For the others, the first and the
        // last day listed have to appear in that order.
        foreach (var offer in new ServerContent().Read<JsonObject>("offers")["offers"]!.AsArray().Where(offer => offer!["days"]!.AsArray().Count < 7))
        {
            var days = offer!["days"]!.AsArray().Select(day => (int)day!).ToArray();
            Assert.Matches($"{(DayOfWeek)days[0]}.*{(DayOfWeek)days[^1]}", (string?)offer["package"]!["description_en"]);
            Assert.Matches($"{persianDays[days[0]]}.*{persianDays[days[^1]]}", (string?)offer["package"]!["description_fa"]);
        }
    }

    static void AssertNames(JsonObject texts, string key, params int[] numbers) => AssertNames((string)texts[$"{key}_en"]!, (string)texts[$"{key}_fa"]!, numbers);

    static void AssertNames(string key, params int[] numbers) =>
        AssertNames(LocalizationManager.GetForLanguage(key, Language.English), LocalizationManager.GetForLanguage(key, Language.Persian), numbers);

    /// <summary>One after the other, so that no number can stand in for another.</summary>
    static void AssertNames(string english, string persian, params int[] numbers)
    {
        // Separators go first, so that 3,000 is found as 3000. Persian digits are also turned into
        // western ones, which lets both languages share one way of building the pattern.
        Assert.Matches(Pattern(word => word.English), english.Replace(",", ""));
        Assert.Matches(Pattern(word => word.Persian), LocalizationManager.ToWesternDigits(persian).Replace("٬", ""));

        // For 5 and 20 the English pattern is \b(5|five)\b.*\b(20|twenty)\b. The word boundaries
        // keep 3 from matching inside 30. The dot doesn't cross a line break, so the numbers have
        // to stand on one line of the text.
        Regex Pattern(Func<(string English, string Persian), string> inLanguage) =>
            new(string.Join(".*", numbers.Select(number => words.TryGetValue(number, out var word) ? $@"\b({number}|{inLanguage(word)})\b" : $@"\b{number}\b")), RegexOptions.IgnoreCase);
    }
}
