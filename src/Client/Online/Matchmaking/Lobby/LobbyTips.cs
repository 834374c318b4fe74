/*
 * Shows a line of advice and changes it on a timer. StartTips picks a random first tip, and from
 * there ShowNext walks through the list in order and starts over at its end. The timer field also
 * tells whether the tips are running, so StopTips has to clear it before they can start again.
 */
namespace Brelta.Client;

/// <summary>Something to read while the search runs: one tip after the other, from any of them on.</summary>
sealed class LobbyTips : Card
{
    const double SecondsPerTip = 7;

    static readonly string[] TipKeys =
    [
        "matchmaking.use_get_out_jail_card",
        "matchmaking.buy_same_color_cities_build",
        "matchmaking.opponent_getting_nerves_throw_tomato",
        "matchmaking.kerman_yazd_high_traffic_cities",
        "matchmaking.turn_mic_make_better_city",
        "matchmaking.talk_with_others_game_trade",
        "matchmaking.when_re_low_money_make",
        "matchmaking.chance_card_can_change_outcome",
        "matchmaking.one_strategy_invest_pricier_cities",
        "matchmaking.hotels_earn_more_than_houses",
    ];

    /// <summary>One of the tips names them.</summary>
    static readonly TileData[] cheapestCities =
        [.. BoardData.For(GameDifficulty.Simple).Tiles.Where(tile => tile.Type == TileType.Street).OrderBy(tile => tile.Value).Take(2)];

    readonly TextPrefab tipsText = new(fontSize: 36) { Wrap = true, Grow = 1, MinFontSize = Look.Small };

    Timer? turns;
    int next;

    public LobbyTips()
    {
        Height = 220;
        Add(new Row { Gap = 24, Children = [new Image("light-bulb") { Width = 100, Height = 100 }, tipsText] });
    }

    public void StartTips()
    {
        Active = true;
        // A second start while the timer runs changes nothing, or two timers would hurry the tips
        // along.
        if (turns is not null)
            return;
        next = Host.Random.Next(TipKeys.Length);
        // Shown at once, since the timer brings its first tip only after a full interval.
        ShowNext();
        turns = Every(SecondsPerTip, ShowNext);
    }

    /// <summary>The last tip stays.</summary>
    public void StopTips()
    {
        turns?.Cancel();
        turns = null;
    }

    void ShowNext()
    {
        // Picked anew for each tip, and handed to all of them, whether or not the text has a place
        // for the names.
        var names = cheapestCities.Select(city => LocalizationManager.Pick(city.Name, city.NameEnglish, null));
        // The counter keeps growing and the remainder wraps it: with ten tips, a start at 8 gives
        // 8, 9, 0, 1.
        tipsText.SetText(LocalizationManager.GetFormatted(TipKeys[next++ % TipKeys.Length], [.. names]));
        tipsText.Alpha = 0;
        tipsText.FadeTo(1, 0.25);
    }
}
