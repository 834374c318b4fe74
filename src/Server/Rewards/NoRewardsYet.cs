namespace Brelta.Server;

// AWAITS rewards: gifts, the calendar and the comeback. Delete this file then.
sealed class NoRewardsYet : Placeholder
{
    /// <summary>There is none to be had, which the client knows only as "had today".</summary>
    [Call("get_all_reward_status")]
    static string Status() => """{"adUpdatedToday":true,"freeGiftUpdatedToday":true,"wheelUpdatedToday":true}""";

    [Call("get_secure_free_gift_rewards")]
    static string FreeGifts() => """{"success":true,"data":{}}""";

    [Call("fetch_daily_rewards")]
    static string Calendar() => """{"success":true,"rewards":{},"currentDay":0,"canClaim":false,"alreadyClaimedToday":false}""";

    [Call("check_comeback_eligibility")]
    static string Comeback() => """{"success":true,"eligible":false,"alreadyClaimed":false}""";

    [Call("get_booster_status")]
    static string Booster() => """{"success":true,"boosterStatus":{"active":false}}""";

    [Call("get_shop_items", "category", "invite_rewards")]
    [Call("get_shop_items", "category", "levelup_rewards")]
    static string Ladders() => "{}";
}
