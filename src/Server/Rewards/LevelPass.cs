/*
 * Shows and pays the rewards of the levels up to the player's own. Progress and Claim share the
 * player's claimedLevelRewards, keyed by the level as text, where Claim adds a level before it
 * pays.
 */
namespace Brelta.Server;

/// <summary>A reward for each level that a player has reached, claimed in any order.</summary>
sealed class LevelPass : Feature
{
    StepTable Levels => new(Content.Read<Dictionary<int, Goods>>("level-pass"), Get<Catalog>().From(ItemSource.Pass));

    [Call("get_shop_items", "category", "levelup_rewards")]
    object Table() => Levels.ToWire("level");

    [Call("get_level_rewards_paginated")]
    object Progress(Request request)
    {
        var player = request.Account.Player;
        var levels = Levels;
        // TakeWhile stops at the first level above the player's, so the content file must list its
        // levels in ascending order.
        var items = levels.Steps.TakeWhile(level => level <= player.level)
            .Select(level => new { level, claimed = player.claimedLevelRewards.ContainsKey($"{level}"), reward = levels[level] });
        // Levels beyond the table have nothing to claim, and must not keep the home screen's badge lit.
        var beyond = Enumerable.Range(levels.Steps.Max() + 1, Math.Max(0, player.level - levels.Steps.Max())).Select(level => KeyValuePair.Create($"{level}", true));
        // With a table up to 50 and a player at 53, levels 51 to 53 are shown as claimed. They go
        // only into this reply, not into the player's own marks.
        return new { success = true, items, claimedLevelRewards = player.claimedLevelRewards.Union(beyond).ToDictionary() };
    }

    [Call("receive_reward_by_level")]
    object Claim(Request request)
    {
        var level = request.Int("level");
        var player = request.Account.Player;
        // The lookup also refuses a number at or below the player's level that has no line in the
        // table.
        if (level > player.level || Levels[level] is not { } offered)
            throw new Refusal(Grants.NotReached, new { level });
        if (!player.claimedLevelRewards.TryAdd($"{level}", true))
            throw new Refusal(Grants.AlreadyClaimed, new { level });
        return new { success = true, level, rewards = Get<Grants>().Give(request.Account, "receive_reward_by_level", offered) };
    }
}
